/** A simulated device or gateway that can be found over Bluetooth. */
export interface MockTarget {
  key: string;
  kind: 'device' | 'gateway';
  /** Only set for devices. Not used by the simulation. */
  network?: 'wifi' | 'lora';
  model: string;
  snSeed: number;
  name: string;
}

/** A generated serial number, a fixed one, or the one of a target. */
export type MockSnRef =
  | { kind: 'generated'; model: string; snSeed: number }
  | { kind: 'literal'; sn: string }
  | { kind: 'target'; targetKey: string };

export interface MockPlatformDevice {
  sn: MockSnRef;
  name: string;
  description: string;
  gatewaySn?: MockSnRef;
}

export interface MockPlatformGateway {
  sn: MockSnRef;
  name: string;
  deviceCount?: number;
  description?: string;
}

export interface MockNetwork {
  ssid: string;
  password?: string;
  securityMode: number;
  /** dBm. */
  rssi: number;
  band?: number;
}

export type MockInitialNetwork =
  | { mode: 'dhcp' }
  | {
      mode: 'static';
      ip: string;
      mask: string;
      gateway: string;
      primaryDns: string;
      secondaryDns: string;
    };

type Outcome = 'success' | 'fail';
type HttpOutcome = 'success' | 'timeout' | 'error';

/** The configuration of a scenario. */
export interface MockRuntimeConfig {
  timing: { scanDelayMs: number; operationDelayMs: number; gatewayPollDelayMs: number };
  targets: MockTarget[];
  /** The initial records of the simulated server. */
  platform: { devices: MockPlatformDevice[]; gateways: MockPlatformGateway[] };
  ble: {
    adapterState: 'poweredOn' | 'poweredOff' | 'unauthorized' | 'unsupported' | 'resetting';
    scanResult: 'success' | 'empty' | 'timeout';
    connectResult: Outcome;
    readDeviceInfoResult: Outcome;
    readGatewayTslResult: Outcome;
  };
  wifi: {
    scannedNetworks: MockNetwork[];
    historyNetworks: MockNetwork[];
    connectResult: 'success' | 'authFail' | 'timeout';
  };
  gateway: {
    initialNetwork: MockInitialNetwork;
    qelConnectResult: 'successAfterPolls' | 'timeout';
    /** The gateway is connected to the server as of this read, counted since it received its token. */
    successAfterPolls: number;
  };
  http: Record<'search' | 'createDevice' | 'createGateway' | 'updateProfile' | 'listGateways', HttpOutcome>;
}
