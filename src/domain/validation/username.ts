const USERNAME_MIN_LENGTH = 2;
const USERNAME_MAX_LENGTH = 20;

/** Letters of every script, with their accents, digits and the symbols of a keyboard's first pages; not blanks alone. */
export const USERNAME_PATTERN = /^(?! *$)[\p{L}\p{M}\p{Nd} _\-.,@#$%&*+=!?~^'"()[\]{}:;/\\|·]+$/u;

export function isUsernameLengthValid(name: string): boolean {
  return name.length >= USERNAME_MIN_LENGTH && name.length <= USERNAME_MAX_LENGTH;
}
