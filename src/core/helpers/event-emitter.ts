type EventMap = Record<string, unknown[]>;
type Listener = (...args: never) => void;

/** Named events whose listeners are called at once, in the order in which they were added. */
export class EventEmitter<Events extends EventMap = EventMap> {
  private readonly listeners = new Map<keyof Events, Listener[]>();

  /** Returns the function that ends the subscription. */
  on<Name extends keyof Events>(name: Name, listener: (...args: Events[Name]) => void): () => void {
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener]);
    return () => this.off(name, listener);
  }

  off(name: keyof Events, listener: Listener): void {
    const remaining = this.listeners.get(name)?.filter((other) => other !== listener) ?? [];
    if (remaining.length > 0) this.listeners.set(name, remaining);
    else this.listeners.delete(name);
  }

  emit<Name extends keyof Events>(name: Name, ...args: Events[Name]): void {
    // A listener may leave while it is called: the list it stood in is never changed, only replaced.
    for (const listener of this.listeners.get(name) ?? []) listener(...(args as never));
  }

  /** The events that somebody listens to. */
  eventNames(): (keyof Events)[] {
    return [...this.listeners.keys()];
  }
}
