/**
 * Identity of a simulated device. The stand-in server also loads this file, in Node without a bundler: keep it free
 * of imports.
 */
export interface FleetIdentity {
  model: string;
  kind: 'wifi' | 'lora' | 'cellular' | 'gateway';
  /** Uppercase, as in server records. */
  sn: string;
  bleName: string;
  /** The Bluetooth address. */
  peripheralId: string;
  rssi: number;
  /** Only set for a gateway that is already registered to the account. */
  isRegistered?: true;
}

/** The two LoRa displays have the same name on purpose: only their serial numbers differ. */
export const FLEET_IDENTITIES: readonly FleetIdentity[] = [
  {
    model: 'TD412A',
    kind: 'wifi',
    sn: '310524C1A7F10001',
    bleName: 'Reception',
    peripheralId: 'D4:3B:04:00:00:01',
    rssi: -52,
  },
  {
    model: 'TK436A',
    kind: 'wifi',
    sn: '310524C1A7F20022',
    bleName: 'Meeting room 1',
    peripheralId: 'D4:3B:04:00:00:02',
    rssi: -71,
  },
  {
    model: 'TK436B',
    kind: 'lora',
    sn: '310624C1B3E10023',
    bleName: 'Shelf label',
    peripheralId: 'D4:3B:04:00:00:03',
    rssi: -64,
  },
  {
    model: 'TD412B',
    kind: 'lora',
    sn: '310624C1B3E20004',
    bleName: 'Shelf label',
    peripheralId: 'D4:3B:04:00:00:04',
    rssi: -78,
  },
  {
    model: 'TK527C',
    kind: 'cellular',
    sn: '312024C1C5D10005',
    bleName: 'Bus stop 7',
    peripheralId: 'D4:3B:04:00:00:05',
    rssi: -88,
  },
  {
    model: 'PX70',
    kind: 'gateway',
    sn: '312524C1D9C10006',
    bleName: 'Gateway hall',
    peripheralId: 'D4:3B:04:00:00:06',
    rssi: -59,
  },
  {
    model: 'PX70',
    kind: 'gateway',
    sn: '312524C1D9C20007',
    bleName: 'Gateway north',
    peripheralId: 'D4:3B:04:00:00:07',
    rssi: -67,
    isRegistered: true,
  },
];
