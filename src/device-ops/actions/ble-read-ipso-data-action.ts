import { TimeCounter } from '@/core/helpers/time-counter';
import { BleIPSOAction } from './ble-ipso-action';
import type { DeviceReadResult } from './device-read-result';

const TIMER = 'BleReadIPSOData';
const REQUEST = 'request_query_all_configurations';

/** Reads everything that a device reports. The codec then knows which device it talks to. */
export class BleReadIPSODataAction extends BleIPSOAction {
  readonly name = 'BleReadIPSODataAction';

  async execute(peripheralId?: string): Promise<DeviceReadResult> {
    const { ipsoProtocol } = this.api;
    TimeCounter.time(TIMER);
    try {
      const request = ipsoProtocol.encodeRequest({ [REQUEST]: 1 });
      const rawData = await this.send(request, peripheralId);
      // Not before the reply is there: a device that stays silent changes nothing.
      this.api.resetDeviceResourceContext();
      const tslInfo = ipsoProtocol.decodeResponse(rawData);
      this.assertAnswers(tslInfo, REQUEST);
      return { rawData, tslInfo, readTime: TimeCounter.timeEnd(TIMER) };
    } catch (error) {
      TimeCounter.timeEnd(TIMER);
      return this.handleError(error, { logContent: 'read ipso data error' });
    }
  }
}
