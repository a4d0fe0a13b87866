/** An error response. `message` is a server code such as "device.not_found", or plain text. */
export class Refusal extends Error {
  readonly status: number;

  constructor(status: number, message: string) {
    super(message);
    this.status = status;
  }
}

/** For a request that the app must never send. `text` describes the app's mistake. */
export const invalidRequest = (text: string) => new Refusal(400, `Stand-in server: ${text}`);

type Check = (value: unknown) => boolean;

export const text: Check = (value) => typeof value === 'string';
export const count: Check = (value) => Number.isInteger(value) && Number(value) > 0;
export const record: Check = (value) => !!value && typeof value === 'object' && !Array.isArray(value);
/** An image file in form data, of a type and size that the server accepts. */
export const picture: Check = (value) =>
  value instanceof File &&
  /^image\/(jpeg|png|webp)$/.test(value.type) &&
  value.size > 0 &&
  value.size <= 5 * 1024 * 1024;
export const listOf =
  (check: Check): Check =>
  (value) =>
    Array.isArray(value) && value.length > 0 && value.every(check);

/** Keyed by property name; a trailing "?" marks an optional property. Properties that aren't listed are rejected. */
export type Shape = Record<string, Check>;

export function checkShape(place: string, value: unknown, shape: Shape): void {
  if (!record(value)) throw invalidRequest(`${place} must be a record`);
  const members = new Map(Object.entries(value as Record<string, unknown>));
  for (const [rule, check] of Object.entries(shape)) {
    const name = rule.replace('?', '');
    const member = members.get(name);
    members.delete(name);
    if (member === undefined && rule.endsWith('?')) continue;
    if (!check(member)) throw invalidRequest(`${place}: "${name}" is missing or of the wrong form`);
  }
  if (members.size) throw invalidRequest(`${place}: unknown "${[...members.keys()].join('", "')}"`);
}
