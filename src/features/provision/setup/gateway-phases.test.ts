import { serverConfigService } from '@/core/server/server-config-service';
import { GATEWAY_PHASES, type GatewaySetup } from './gateway-phases';

const mockWrite = jest.fn(async (_patch: object, _id: string) => {});
jest.mock('@/device-ops/wiring', () => ({
  GatewayManagerInstance: { write: (patch: object, id: string) => mockWrite(patch, id) },
}));
const mockPost = jest.fn();
jest.mock('@/shell/services/services', () => ({
  httpClient: { post: (...request: unknown[]) => mockPost(...request) },
}));

beforeEach(() => {
  mockWrite.mockClear();
  mockPost.mockReset();
  serverConfigService.initializeBasic({ officialNodes: [], defaultUrl: 'https://qel.example:8443/eu/' });
});

const createSetup = (): GatewaySetup => ({
  sn: '31',
  name: 'Hall',
  peripheralId: 'D4',
  networkConfig: { wanType: 'dhcp', dns: '8.8.8.8' },
  progress: {},
});

/** Runs the phases before "connectingPlatform". Resolves with "done" or the error message. */
async function run(setup: GatewaySetup): Promise<string> {
  const tools = { signal: new AbortController().signal, describe: jest.fn() };
  try {
    for (const phase of GATEWAY_PHASES.slice(0, 2)) await phase.run(setup, tools);
    return 'done';
  } catch (error) {
    return (error as Error).message;
  }
}

test('a retry skips the steps that have already succeeded', async () => {
  const setup = createSetup();
  mockPost.mockRejectedValueOnce({ statusCode: 500, message: 'No room' });
  await expect(run(setup)).resolves.toBe('No room');
  mockPost.mockResolvedValue({ data: { gateway_id: '7', name: 'Hall', activation_token: 'abc' } });
  mockWrite.mockRejectedValueOnce(new Error('Link lost'));
  await expect(run(setup)).resolves.toBe('Link lost');
  await expect(run(setup)).resolves.toBe('done');
  await expect(run(setup)).resolves.toBe('done');
  expect(mockPost).toHaveBeenCalledTimes(2);
  const auth = {
    qel_info: {
      auth_addr: 'http://qel.example',
      auth_port: 8443,
      auth_url: '/eu/api/v1/auth/gateway/activate',
      auth_token: 'abc',
    },
  };
  expect(mockWrite.mock.calls).toEqual([
    [{ network_info: { wan_type: 1, wan_pri_dns: '8.8.8.8' } }, 'D4'],
    [auth, 'D4'],
    [auth, 'D4'],
  ]);
});

test('a retry does not register a gateway again when its activation token is missing', async () => {
  const setup = createSetup();
  mockPost.mockResolvedValue({ data: { gateway_id: '7', name: 'Hall' } });
  await expect(run(setup)).resolves.toBe('Gateway activation token is missing');
  await expect(run(setup)).resolves.toBe('Gateway activation token is missing');
  expect(mockPost).toHaveBeenCalledTimes(1);
});
