import { TimeCounter } from '@/core/helpers/time-counter';
import { IPSOProtocolError } from '../codec/ipso-protocol-error';
import { BleIPSOAction } from './ble-ipso-action';
import type { DeviceReadResult } from './device-read-result';

const TIMER = 'BleReadIPSOData';

/** Reads everything that a device reports. The codec then knows which device it talks to. */
export class BleReadIPSODataAction extends BleIPSOAction {
  readonly name = 'BleReadIPSODataAction';

  async execute(peripheralId?: string): Promise<DeviceReadResult> {
    const { ipsoProtocol } = this.api;
    TimeCounter.time(TIMER);
    try {
      const request = ipsoProtocol.encodeRequest({ request_query_all_configurations: 1 });
      const rawData = await this.send(request, peripheralId);
      if (rawData.length === 0) IPSOProtocolError.throw('INVALID_DATA');
      // Not before the reply is there: a device that stays silent changes nothing.
      ipsoProtocol.resetIPSOServiceContext();
      const tslInfo = ipsoProtocol.decodeResponse(rawData);
      return { rawData, tslInfo, readTime: TimeCounter.timeEnd(TIMER) };
    } catch (error) {
      TimeCounter.timeEnd(TIMER);
      return this.handleError(error, { logContent: 'read ipso data error' });
    }
  }
}
