import type { RadioEvent, RadioEvents, Subscription } from './ble-radio';

type Handler<E extends RadioEvent> = (payload: RadioEvents[E]) => void;

/**
 * Calls all handlers of an event synchronously, in the order of their subscription, so that code that awaits an event
 * continues only after every handler has run.
 */
export class RadioEventHub {
  private readonly handlers: { [E in RadioEvent]?: Set<Handler<E>> } = {};

  on<E extends RadioEvent>(event: E, handler: Handler<E>): Subscription {
    const handlers = this.of(event);
    handlers.add(handler);
    return { remove: () => handlers.delete(handler) };
  }

  emit<E extends RadioEvent>(event: E, payload: RadioEvents[E]): void {
    for (const handler of [...this.of(event)]) handler(payload);
  }

  /** Total for all events. Tests use this to detect handlers that were not removed. */
  get listenerCount(): number {
    return Object.values(this.handlers).reduce((count, handlers) => count + handlers.size, 0);
  }

  private of<E extends RadioEvent>(event: E): Set<Handler<E>> {
    const known = this.handlers[event] as Set<Handler<E>> | undefined;
    if (known) return known;
    const handlers = new Set<Handler<E>>();
    Object.assign(this.handlers, { [event]: handlers });
    return handlers;
  }
}
