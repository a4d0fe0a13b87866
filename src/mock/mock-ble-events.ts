import type { BleEventName, BleEventPayloads } from '@/ble/ble-event';
import { Logger } from '@/core/log/logger';

type Listener<E extends BleEventName> = (...payload: BleEventPayloads[E]) => void;
type Interceptor = (event: BleEventName, ...payload: unknown[]) => unknown;

const logger = Logger.extend('MockBleManager');

/** Event emitter of the simulated Bluetooth layer. Interceptors are called for every event but can't cancel it. */
export class MockBleEvents {
  private readonly listeners = new Map<BleEventName, Set<unknown>>();
  private readonly interceptors = new Set<Interceptor>();
  private readonly onceInterceptors = new Set<Interceptor>();

  on<E extends BleEventName>(event: E, listener: Listener<E>): { off: () => void } {
    this.listeners.set(event, (this.listeners.get(event) ?? new Set()).add(listener));
    return { off: () => this.off(event, listener) };
  }

  off<E extends BleEventName>(event: E, listener: Listener<E>): void {
    this.listeners.get(event)?.delete(listener);
  }

  addEmitInterceptor(intercept: Interceptor): void {
    this.interceptors.add(intercept);
  }

  /** Removed after the next event of any type, unless the interceptor throws. */
  addEmitInterceptorOnce(intercept: Interceptor): void {
    this.onceInterceptors.add(intercept);
  }

  removeEmitInterceptor(intercept: Interceptor): void {
    this.interceptors.delete(intercept);
    this.onceInterceptors.delete(intercept);
  }

  emit<E extends BleEventName>(event: E, ...payload: BleEventPayloads[E]): void {
    for (const intercept of [...this.interceptors]) {
      guard('Interceptor error:', () => intercept(event, ...payload));
    }
    for (const intercept of [...this.onceInterceptors]) {
      guard('Once interceptor error:', () => {
        intercept(event, ...payload);
        this.onceInterceptors.delete(intercept);
      });
    }
    for (const listener of [...(this.listeners.get(event) ?? [])] as Listener<E>[]) {
      guard('Listener error:', () => listener(...payload));
    }
  }

  protected forgetListeners(): void {
    this.listeners.clear();
    this.interceptors.clear();
    this.onceInterceptors.clear();
  }
}

/** A listener that throws must not prevent the others from being called. */
function guard(failure: string, run: () => void): void {
  try {
    run();
  } catch (error) {
    logger.error(failure, error);
  }
}
