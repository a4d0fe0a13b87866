import { TimeCounter } from '@/core/helpers/time-counter';
import type { TslInfo } from '@/domain/device/tsl-info';
import { redactForLog } from '../codec/redact-for-log';
import { DevicePasswordManager } from '../device-password-manager';
import { BleIPSOAction } from './ble-ipso-action';

const TIMER = 'BleWriteIPSOData';

/** Writes settings, chunk by chunk. What the device took before a failure stays written. */
export class BleWriteIPSODataAction extends BleIPSOAction {
  readonly name = 'BleWriteIPSODataAction';
  override readonly prepareRequirements = ['deviceResourceContextReady'] as const;

  /** The properties are there for the log; `ipsoData` holds them encoded. Resolves with the bytes written. */
  async execute(writeTslInfo: TslInfo, ipsoData: readonly (readonly number[])[]): Promise<number[]> {
    TimeCounter.time(TIMER);
    try {
      await this.writeChunks(ipsoData);
      TimeCounter.timeLog(TIMER, 'write data done');
      const writeTime = TimeCounter.timeEnd(TIMER);
      this.logger.info('write tsl info', { tslInfo: redactForLog(writeTslInfo), writeTime });
      return ipsoData.flat();
    } catch (error) {
      TimeCounter.timeEnd(TIMER);
      return this.handleError(error, { logContent: 'write ipso data error' });
    }
  }

  private async writeChunks(chunks: readonly (readonly number[])[]): Promise<void> {
    const { bleManager, ipsoProtocol } = this.api;
    const peripheralId = bleManager.getCurrentConnectedPeripheral()?.id;
    if (!peripheralId) throw new Error('No connected peripheral found, cannot get password');
    const prefix = this.encodePassword(peripheralId);
    for (const chunk of chunks) {
      // The password is this peripheral's: no other may get the rest, should its link be lost.
      ipsoProtocol.decodeResponse(await this.send([...prefix, ...chunk], peripheralId));
    }
  }

  /** Devices accept settings behind the object that would also change the password, here to the same one. */
  private encodePassword(peripheralId: string): number[] {
    const { password } = DevicePasswordManager.getPasswordById(peripheralId);
    return this.api.ipsoProtocol.encodeRequest({
      request_change_password_new: { len: password.length, password },
    });
  }
}
