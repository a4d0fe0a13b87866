import { IPSODataCodec } from './ipso-data-codec';
import { IPSOService } from './ipso-service';

/** Converts device data of one payload type to records and back. */
export type DeviceDataCodec = Pick<IPSODataCodec, 'type' | 'getInfo' | 'setInfo'>;

export class DeviceDataCodecManager {
  private readonly codecs = new Map<string, DeviceDataCodec>();

  constructor() {
    this.register('ipso', new IPSODataCodec(IPSOService));
  }

  register(type: string, codec: DeviceDataCodec): void {
    this.codecs.set(type, codec);
  }

  get(type: 'ipso'): DeviceDataCodec;
  get(type: string): DeviceDataCodec | undefined;
  get(type: string): DeviceDataCodec | undefined {
    return this.codecs.get(type);
  }
}

export const DataCodecManager = new DeviceDataCodecManager();
