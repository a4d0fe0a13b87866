import { parseActivationEndpoint } from './activation-server';
import { isValidServerUrl, maskUrlCredentials } from './server-url';

it.each([
  ['https://qel.example', true],
  ['http://192.168.1.20:8080', true],
  ['https://intranet', true],
  ['https://qel.example/base/', true],
  ['http://[fe80::1]:8080', true],
  ['HTTPS://Qel.Example', true],
  ['qel.example', false],
  ['//qel.example', false],
  ['ftp://qel.example', false],
  ['https://', false],
  ['https://user@qel.example', false],
  ['https://user:pw@qel.example', false],
  ['https://qel.example\\@evil.example', false],
  ['https://qel.example?a=1', false],
  ['https://qel.example/#top', false],
  ['https://qel_server', false],
  ['https://qel.example.', false],
  ['https://qel.example:70000', false],
  ['https://qel example', false],
  ['https://[::zz]', false],
  [`https://qel.example/${'a'.repeat(2100)}`, false],
])('%s is a valid server URL: %s', (url, isValid) => {
  expect(isValidServerUrl(url)).toBe(isValid);
});

it.each(['http://u:pw@h', 'http://u:p/pw@h/a', 'u:pw@h', '//u:pw@h', 'http:/u:pw@h', 'http://u:x@pw@h'])(
  'hides the password in %s',
  (url) => {
    expect(maskUrlCredentials(url)).not.toContain('pw');
  },
);

it.each([
  ['https://h:443/a/', 'http://h', 443, '/a'],
  ['https://h', 'http://h', 80, ''],
  ['http://h:80/', 'http://h', 80, ''],
  ['https://10.0.0.1:8443/qel/', 'http://10.0.0.1', 8443, '/qel'],
  ['http://[::1]:9000', 'http://[::1]', 9000, ''],
])('splits %s into address, port and path for a gateway', (url, serverAddress, activatePort, basePath) => {
  expect(parseActivationEndpoint(url)).toEqual({ serverAddress, activatePort, basePath });
});
