import type { TslInfo } from '@/domain/device/tsl-info';
import type { ObjectType, ResourceTable } from '../resources/resource-table';
import { IPSOServiceResourceLoader } from '../resources/service-resource-loader';
import { CodecContext, type LoadResource } from './codec-context';
import { decodePayload } from './decode-payload';
import { encodeRequest } from './encode-request';
import { type CodecFailure, IpsoCodecError } from './ipso-codec-error';
import type { IPSORequest, IPSOResponse } from './ipso-message';

type Access = 'read' | 'write' | 'rw';

export interface ResourceAbility {
  type: ObjectType;
  access: Access;
}

/** Encodes requests and decodes replies according to the resource tables. */
export class IpsoService {
  private context: CodecContext;

  constructor(private readonly load: LoadResource) {
    this.context = new CodecContext(load);
  }

  /** `allTslInfo` contains the device's current settings, which complete partially written records. */
  write(request: IPSORequest, allTslInfo?: TslInfo): number[] {
    return this.run('encode', (context) => encodeRequest(request, allTslInfo, context));
  }

  read(bytes: readonly number[]): IPSOResponse {
    return this.run('decode', (context) => {
      const response = decodePayload(bytes, context);
      context.assertDeviceSupported();
      return response;
    });
  }

  /** Discards the identity and tables of the last device. */
  reset(): void {
    this.context = new CodecContext(this.load);
  }

  setResource([common, device]: readonly [ResourceTable, ResourceTable]): void {
    this.context.use(common, device);
  }

  getAbilities(): Record<string, ResourceAbility> {
    return this.run('encode', (context) => {
      const abilities: Record<string, ResourceAbility> = {};
      for (const { id, type, direction } of context.objects()) {
        const access = direction === 'uplink' ? 'read' : 'write';
        const known = abilities[id]?.access ?? access;
        abilities[id] = { type, access: known === access ? access : 'rw' };
      }
      return abilities;
    });
  }

  /** Keeps the changed context only on success, so that a damaged reply can't change the device's identity. */
  private run<T>(failure: CodecFailure, work: (context: CodecContext) => T): T {
    const context = this.context.next();
    try {
      const outcome = work(context);
      this.context = context;
      return outcome;
    } catch (error) {
      throw IpsoCodecError.from(failure, error);
    }
  }
}

/** Shared by the whole app, because its context belongs to the connected device. */
export const IPSOService = new IpsoService((identity) => IPSOServiceResourceLoader.load(identity));
