import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import type { BleEventName, BleEventPayloads } from './ble-event';

type Listener<E extends BleEventName> = (...payload: BleEventPayloads[E]) => void;

/** Called before an event is emitted. Returning false suppresses the event for all listeners. */
export type EmitInterceptor = (event: BleEventName, ...payload: unknown[]) => boolean | undefined;

/** Event bus of the Bluetooth layer. Calls listeners synchronously, in the order of their subscription. */
export class BleEventManager {
  private readonly listeners: { [E in BleEventName]?: Listener<E>[] } = {};
  private interceptors: { intercept: EmitInterceptor; once: boolean }[] = [];
  private readonly logger: ChildLogger;

  constructor(logger: RootLogger) {
    this.logger = logger.extend('BleEventManager');
  }

  on<E extends BleEventName>(event: E, listener: Listener<E>): { off: () => void } {
    this.replaceListeners(event, [...this.listenersOf(event), listener]);
    return { off: () => this.off(event, listener) };
  }

  off<E extends BleEventName>(event: E, listener: Listener<E>): void {
    const left = this.listenersOf(event).filter((known) => known !== listener);
    this.replaceListeners(event, left);
  }

  emit<E extends BleEventName>(event: E, ...payload: BleEventPayloads[E]): void {
    if (this.isSuppressed(event, payload)) return;
    for (const listener of this.listenersOf(event)) {
      // An error in one listener must not keep the event from the others.
      this.guard(() => listener(...payload));
    }
  }

  private listenersOf<E extends BleEventName>(event: E): readonly Listener<E>[] {
    return (this.listeners[event] as Listener<E>[] | undefined) ?? [];
  }

  /** Replaces the list instead of mutating it, because `emit` may be iterating over it. */
  private replaceListeners<E extends BleEventName>(event: E, listeners: Listener<E>[]): void {
    Object.assign(this.listeners, { [event]: listeners });
  }

  addEmitInterceptor(intercept: EmitInterceptor): void {
    this.interceptors = [...this.interceptors, { intercept, once: false }];
  }

  /** Removes the interceptor after the first event that it suppresses. */
  addEmitInterceptorOnce(intercept: EmitInterceptor): void {
    this.interceptors = [...this.interceptors, { intercept, once: true }];
  }

  removeEmitInterceptor(intercept: EmitInterceptor): void {
    this.interceptors = this.interceptors.filter((known) => known.intercept !== intercept);
  }

  private isSuppressed(event: BleEventName, payload: unknown[]): boolean {
    const suppressor = this.interceptors.find(
      ({ intercept }) => this.guard(() => intercept(event, ...payload)) === false,
    );
    if (suppressor?.once) this.interceptors = this.interceptors.filter((known) => known !== suppressor);
    return suppressor !== undefined;
  }

  private guard<T>(run: () => T): T | undefined {
    try {
      return run();
    } catch (error) {
      this.logger.error('event listener failed', error);
      return undefined;
    }
  }
}
