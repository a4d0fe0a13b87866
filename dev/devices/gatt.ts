export interface GattService {
  uuid: string;
  characteristics: string[];
}

const uuid = (number: string) => `564f5251-${number}-1000-8000-00805f9b34fb`;

export const IPSO_SERVICE = uuid('0100');
export const IPSO_WRITE = uuid('0101');
export const IPSO_NOTIFY = uuid('0102');
export const FILE_TRANSFER = uuid('0103');

export const JSON_SERVICE = uuid('0200');
export const JSON_WRITE = uuid('0201');
export const JSON_NOTIFY = uuid('0202');

export const DISPLAY_SERVICES: GattService[] = [
  { uuid: IPSO_SERVICE, characteristics: [IPSO_WRITE, IPSO_NOTIFY, FILE_TRANSFER] },
];

export const GATEWAY_SERVICES: GattService[] = [
  { uuid: JSON_SERVICE, characteristics: [JSON_WRITE, JSON_NOTIFY] },
];
