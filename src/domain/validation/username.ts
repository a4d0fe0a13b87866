const USERNAME_MIN_LENGTH = 2;
const USERNAME_MAX_LENGTH = 20;

/** Letters (with combining accents) and digits of all scripts, common symbols and spaces, but not only spaces. */
export const USERNAME_PATTERN = /^(?! *$)[\p{L}\p{M}\p{Nd} _\-.,@#$%&*+=!?~^'"()[\]{}:;/\\|·]+$/u;

export function isUsernameLengthValid(name: string): boolean {
  return name.length >= USERNAME_MIN_LENGTH && name.length <= USERNAME_MAX_LENGTH;
}
