import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const source = join(__dirname, '../..');
const files = readdirSync(source, { recursive: true, encoding: 'utf8' })
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\./.test(file));

/** Omits `index` and groups such as `(tabs)`, which an address doesn't need. */
const splitAddress = (address: string) =>
  address.split('/').filter((part) => part && part !== 'index' && !part.startsWith('('));

const routes = files
  .filter((file) => file.startsWith('app/'))
  .map((file) => splitAddress(file.replace(/^app|\.tsx$/g, '')));

/** A `${…}` in the address matches any part of a route. */
function hasRoute(address: string): boolean {
  const parts = splitAddress(address.replace(/\?.*/, ''));
  const matches = (part: string, routePart?: string) => part.startsWith('${') || part === routePart;
  return routes.some(
    (route) => route.length === parts.length && parts.every((part, index) => matches(part, route[index])),
  );
}

const NAVIGATION = /(?:router\.\w+\(|href:|pathname:)\s*(['`])(\/.*?)\1/g;

test('every address that the code navigates to has a route file', () => {
  const addresses = files.flatMap((file) => {
    const found = readFileSync(join(source, file), 'utf8').matchAll(NAVIGATION);
    return [...found].map(([, , address = '']) => ({ file, address }));
  });
  expect(addresses).not.toEqual([]);
  expect(addresses.filter(({ address }) => !hasRoute(address))).toEqual([]);
});
