type EventMap = Record<string, unknown[]>;
type Listener = (...args: never) => void;

/** Calls listeners synchronously, in the order in which they were added. */
export class EventEmitter<Events extends EventMap = EventMap> {
  private readonly listeners = new Map<keyof Events, Listener[]>();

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
    // Listeners may be removed during this loop: `on` and `off` replace the array instead of changing it.
    for (const listener of this.listeners.get(name) ?? []) listener(...(args as never));
  }

  /** Returns the events that have listeners. */
  eventNames(): (keyof Events)[] {
    return [...this.listeners.keys()];
  }
}
