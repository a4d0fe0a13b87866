/** A simulated device or gateway that can be found over Bluetooth. */
export interface MockTarget {
  key: string;
  kind: 'device' | 'gateway';
  /** Of devices; descriptive only. */
  network?: 'wifi' | 'lora';
  model: string;
  snSeed: number;
  name: string;
}

/** Stands for a serial number: a made-up one, a given one, or that of a target. */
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

/** Everything that a scenario decides. */
export interface MockRuntimeConfig {
  /** Milliseconds. */
  timing: { scanDelayMs: number; operationDelayMs: number; gatewayPollDelayMs: number };
  targets: MockTarget[];
  /** What the simulated server holds from the start. */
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
    /** The read, counted from the token's arrival, at which the gateway is connected to the platform. */
    successAfterPolls: number;
  };
  http: Record<'search' | 'createDevice' | 'createGateway' | 'updateProfile' | 'listGateways', HttpOutcome>;
}
