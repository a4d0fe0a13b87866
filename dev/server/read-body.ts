import type { IncomingMessage } from 'node:http';
import { buffer as readBytes } from 'node:stream/consumers';
import { invalidRequest } from './refusal.ts';

async function readForm(sent: Uint8Array<ArrayBuffer>, type: string): Promise<object> {
  const form = await new Response(sent, { headers: { 'content-type': type } }).formData();
  // React Native's type of `FormData`, which applies here too, has no iterator.
  return Object.fromEntries(form as unknown as Iterable<[string, unknown]>);
}

/** Accepts JSON and form data. Resolves with undefined when the body is empty. */
export async function readBody(request: IncomingMessage): Promise<unknown> {
  const sent = await readBytes(request);
  if (!sent.length) return undefined;
  const type = request.headers['content-type'] ?? '';
  try {
    if (type.startsWith('multipart/form-data')) return await readForm(new Uint8Array(sent), type);
    return JSON.parse(sent.toString());
  } catch {
    throw invalidRequest(`the body is not what its type says: ${type}`);
  }
}
