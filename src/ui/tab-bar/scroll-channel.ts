type Listener<Args extends unknown[]> = (...args: Args) => void;

function createEvent<Args extends unknown[]>() {
  const listeners = new Set<{ call: Listener<Args> }>();
  return {
    emit: (...args: Args) => {
      for (const listener of [...listeners]) listener.call(...args);
    },
    /** Gives the function that removes exactly this subscription. */
    listen: (call: Listener<Args>) => {
      const listener = { call };
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

/** How the main tabs tell the floating tab bar that their content moves; whoever reports, moves the bar. */
export const scrollChannel = {
  offsetChange: createEvent<[y: number]>(),
  end: createEvent<[]>(),
};
