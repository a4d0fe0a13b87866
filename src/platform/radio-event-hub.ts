import type { RadioEvent, RadioEvents, Subscription } from './ble-radio';

type Handler<E extends RadioEvent> = (payload: RadioEvents[E]) => void;

/**
 * Tells everybody of a radio event in one go, in the order in which they began to listen: who waits for an
 * event goes on only after all others have heard of it.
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

  /** How many listen, to all events together: tests look for listeners left behind. */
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
