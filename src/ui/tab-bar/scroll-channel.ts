type Listener<Args extends unknown[]> = (...args: Args) => void;

function createEvent<Args extends unknown[]>() {
  const listeners = new Set<{ call: Listener<Args> }>();
  return {
    emit: (...args: Args) => {
      for (const listener of [...listeners]) listener.call(...args);
    },
    /** Returns a function that removes the listener. */
    listen: (call: Listener<Args>) => {
      const listener = { call };
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

/** Scroll events from the main tabs to the floating tab bar. */
export const scrollChannel = {
  offsetChange: createEvent<[y: number]>(),
  end: createEvent<[]>(),
};
