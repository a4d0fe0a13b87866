import { IPSODataCodec } from './ipso-data-codec';
import { IPSOService } from './ipso-service';

/** What turns device data into records and back, for one payload type. */
export type DeviceDataCodec = Pick<IPSODataCodec, 'type' | 'getInfo' | 'setInfo'>;

/** The device data codecs by payload type. */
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
