import { run } from '@/ble/ble-stack.fixture';
import { connectGateway } from './over-the-radio.fixture';

jest.useFakeTimers();

afterEach(() => jest.clearAllTimers());

it('reads a gateway and changes only the fields of the patch', async () => {
  const { gatewayManager, gateway, identity } = await connectGateway();
  const before = structuredClone(gateway.memory);
  const record = await run(gatewayManager.read(identity.peripheralId));
  expect(record).toEqual(before);
  await run(gatewayManager.write({ network_info: { wan_type: 1, wan_pri_dns: '8.8.8.8' } }));
  expect(gateway.memory).toEqual({
    ...before,
    network_info: { ...before.network_info, wan_pri_dns: '8.8.8.8' },
  });
});

it('the gateway connects to the server a few seconds after it has received a token', async () => {
  const { gatewayManager, logged } = await connectGateway();
  const qel_info = {
    auth_addr: 'http://qel.example',
    auth_port: 80,
    auth_url: '/activate',
    auth_token: 't0k3n',
  };
  await run(gatewayManager.write({ qel_info }));
  expect((await run(gatewayManager.read())).qel_info).toMatchObject({ connect_status: 1 });
  await jest.advanceTimersByTimeAsync(4000);
  expect((await run(gatewayManager.read())).qel_info).toMatchObject({ connect_status: 2 });
  expect(JSON.stringify(logged)).not.toContain('t0k3n');
});

it('rejects with the reason why the gateway refuses a change', async () => {
  const { gatewayManager, gateway } = await connectGateway();
  const before = structuredClone(gateway.memory);
  gateway.refusal = 'WAN is busy';
  await expect(run(gatewayManager.write({ network_info: { wan_type: 0 } }))).rejects.toThrow('WAN is busy');
  expect(gateway.memory).toEqual(before);
});
