import type { IPSORequest, IPSOResponse } from '../codec/ipso-message';
import { IPSOProtocolError } from '../codec/ipso-protocol-error';
import { BaseAction, type ErrorLogOptions } from './base-action';

/** "deviceResourceContextReady": all data of the device has been read on this connection. */
type PrepareRequirement = 'deviceResourceContextReady';

export abstract class BleIPSOAction extends BaseAction {
  readonly prepareRequirements: readonly PrepareRequirement[] = [];

  async prepare(...args: unknown[]): Promise<void> {
    for (const requirement of this.prepareRequirements) await this.prepareRequirement(requirement, args);
  }

  async prepareRequirement(requirement: PrepareRequirement, args: readonly unknown[]): Promise<void> {
    if (requirement !== 'deviceResourceContextReady') return;
    await this.api.ensureDeviceResourceContextReady(this.resolvePeripheralId(args));
  }

  /** The first argument may be the id or an object with a `peripheralId`. Defaults to the current peripheral. */
  resolvePeripheralId([first]: readonly unknown[]): string | undefined {
    const id = typeof first === 'string' ? first : (first as { peripheralId?: unknown } | null)?.peripheralId;
    return typeof id === 'string' ? id : this.api.bleManager.getCurrentConnectedPeripheral()?.id;
  }

  protected override async send(payload: readonly number[], peripheralId?: string): Promise<number[]> {
    const reply = await super.send(payload, peripheralId);
    if (reply.length === 0) IPSOProtocolError.throw('INVALID_DATA');
    return reply;
  }

  protected async request(request: IPSORequest, peripheralId?: string): Promise<IPSOResponse> {
    const reply = await this.send(this.api.ipsoProtocol.encodeRequest(request), peripheralId);
    return this.api.ipsoProtocol.decodeResponse(reply);
  }

  protected async command(id: string, peripheralId?: string): Promise<IPSOResponse> {
    const response = await this.request({ [id]: 1 }, peripheralId);
    this.assertAnswers(id, response);
    return response;
  }

  /** Throws for a reply that only acknowledges other commands: it is a late reply to one of them. */
  protected assertAnswers(command: string, { ans }: IPSOResponse = {}): void {
    if (ans?.length && ans.every(({ id }) => id && id !== command)) IPSOProtocolError.throw('INVALID_DATA');
  }

  /** Replaces a codec error, whose technical message is only logged, by an error that can be shown to users. */
  override async handleError(error: unknown, options?: ErrorLogOptions): Promise<never> {
    if (!IPSOProtocolError.isIotIpsoProtocolError(error)) return super.handleError(error, options);
    this.logger.warn('ipso codec failed:', error);
    return super.handleError(IPSOProtocolError.getErrorByIotIpsoProtocolError(error), options);
  }
}
