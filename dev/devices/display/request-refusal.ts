/** Result codes in the acknowledgement of a command or write. */
export const RESULTS = { done: 0, unknown: 1, wrongPassword: 3, wrongValue: 5, notCarriedOut: 7 };

export class RequestRefusal extends Error {
  constructor(
    readonly code: number,
    readonly result: number,
    reason = 'the device does not know this code',
  ) {
    super(reason);
  }
}
