import { randomInt, randomUUID } from 'node:crypto';
import { Refusal } from './refusal.ts';

interface Secret {
  text: string;
  /** Unix milliseconds. */
  until: number;
}

const isGood = (secret: Secret | undefined, text: string) =>
  secret?.text === text && secret.until > Date.now();

/** Verification codes sent by email, and the proofs (`auth_token`) issued after a successful verification. */
export class MailCodes {
  lifetimeS = 600;
  private readonly codes = new Map<string, Secret>();
  private readonly proofs = new Map<string, Secret>();

  /** A new code invalidates the previous one. */
  send(email: string): void {
    this.keep(this.codes, email, String(randomInt(100_000, 1_000_000)));
  }

  /** For tests, since no email is actually sent. */
  codeFor(email: string): string {
    return this.codes.get(email)?.text ?? '';
  }

  check(email: string, code: string): void {
    if (!isGood(this.codes.get(email), code)) throw new Refusal(400, 'user.code_incorrect');
  }

  prove(email: string): string {
    return this.keep(this.proofs, email, randomUUID());
  }

  checkProof(email: string, proof: string): void {
    if (!isGood(this.proofs.get(email), proof)) throw new Refusal(400, 'user.auth_token_incorrect');
  }

  /** Call after a successful change: codes and proofs can only be used once. */
  forget(email: string): void {
    this.codes.delete(email);
    this.proofs.delete(email);
  }

  list(): string {
    const lines = [...this.codes].map(([email, { text }]) => `${text}  ${email}`);
    return lines.reverse().join('\n') || 'No codes yet. They appear here when the app asks for one.';
  }

  private keep(secrets: Map<string, Secret>, email: string, text: string): string {
    secrets.delete(email);
    secrets.set(email, { text, until: Date.now() + this.lifetimeS * 1000 });
    return text;
  }
}
