import { FirmwareRelease } from './firmware-release.ts';
import { startQelServer } from './server.ts';
import { DEMO_USER } from './world.ts';

const port = Number(process.env.QEL_DEV_SERVER_PORT) || 4600;
const server = await startQelServer({ port });
// Large enough to watch the progress of the transfer to a device.
server.world.release = new FirmwareRelease({ programBytes: 100_000 });
console.log(
  `Stand-in Qel server: http://localhost:${server.port} (${DEMO_USER.email} / ${DEMO_USER.password})`,
);
