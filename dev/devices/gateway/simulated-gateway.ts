import type { FleetIdentity } from '../fleet-identities';
import type { DeviceProtocol } from '../framed-behaviour';
import { reportToServer } from '../report-to-server';

const CONNECT_MS = 3000;

const CONNECTION = { none: 0, connecting: 1, connected: 2 };

const READ_ONLY = ['device_info', 'connect_status'];

type Block = Record<string, string | number>;

/** Property names are those of the gateway's protocol. */
interface GatewayMemory {
  device_info: Block;
  network_info: Block;
  qel_info: Block;
}

interface GatewayRequest {
  query_all?: true;
  set?: Partial<GatewayMemory>;
}

type GatewayAnswer = { result: { code: number; message?: string }; data?: GatewayMemory };

const refuse = (message: string): GatewayAnswer => ({ result: { code: 1, message } });

const createGatewayMemory = ({ model, sn, isRegistered }: FleetIdentity): GatewayMemory => ({
  device_info: {
    model,
    gateway_id: sn,
    firmware_version: '60.0.0.46',
    hardware_version: 'V1.1',
    region: 'EU868',
    eui: sn,
  },
  network_info: {
    wan_type: 1,
    wan_ip: '192.168.1.36',
    wan_mask: '255.255.255.0',
    wan_gw: '192.168.1.1',
    wan_pri_dns: '192.168.1.1',
    wan_sec_dns: '',
    link: 0,
    wan_status: 1,
  },
  qel_info: {
    auth_addr: '',
    auth_port: 80,
    auth_url: '',
    auth_token: isRegistered ? 'since-it-was-added' : '',
    connect_status: isRegistered ? CONNECTION.connected : CONNECTION.none,
  },
});

/** Stores its settings and connects to the server once it has a token. */
export class SimulatedGateway implements DeviceProtocol {
  readonly memory: GatewayMemory;
  /** If set, every write is rejected with this message. */
  refusal: string | null = null;
  /** Whether the gateway can connect to the server. */
  isServerReachable = true;
  private connecting: ReturnType<typeof setTimeout> | undefined;

  constructor(identity: FleetIdentity) {
    this.memory = createGatewayMemory(identity);
  }

  answer(request: number[]): number[] {
    const answer = this.respond(new TextDecoder().decode(Uint8Array.from(request)));
    return [...new TextEncoder().encode(JSON.stringify(answer))];
  }

  private respond(text: string): GatewayAnswer {
    let request: GatewayRequest;
    try {
      request = JSON.parse(text);
    } catch {
      return refuse('not a JSON object');
    }
    if (request.query_all === true) return { result: { code: 0 }, data: this.memory };
    return request.set ? this.change(request.set) : refuse('neither query_all nor set');
  }

  private change(patch: Partial<GatewayMemory>): GatewayAnswer {
    if (this.refusal !== null) return refuse(this.refusal);
    const fields = Object.entries(patch).flatMap(([id, block]) => [id, ...Object.keys(block)]);
    const wrong = fields.find((field) => READ_ONLY.includes(field));
    if (wrong) return refuse(`${wrong} cannot be written`);
    for (const id of Object.keys(patch) as (keyof GatewayMemory)[]) Object.assign(this.memory[id], patch[id]);
    this.connect();
    return { result: { code: 0 } };
  }

  /** Retries until the server is reachable. */
  private connect(): void {
    const { qel_info } = this.memory;
    clearTimeout(this.connecting);
    if (!qel_info.auth_token) return;
    qel_info.connect_status = CONNECTION.connecting;
    this.connecting = setTimeout(() => {
      if (!this.isServerReachable) return this.connect();
      qel_info.connect_status = CONNECTION.connected;
      this.report();
    }, CONNECT_MS);
  }

  private report(): void {
    const { device_info, qel_info } = this.memory;
    if (!qel_info.auth_addr) return;
    reportToServer(`${qel_info.auth_addr}:${qel_info.auth_port}`, {
      sn: String(device_info.gateway_id),
      firmware_version: String(device_info.firmware_version),
      telemetry: {},
    });
  }
}
