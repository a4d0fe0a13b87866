const USERNAME_MIN_LENGTH = 2;
const USERNAME_MAX_LENGTH = 20;

/**
 * Letters (with accents too), digits, Chinese characters and the symbols of a keyboard's first pages.
 * Ranges are spelled out because the phone's engine may lack Unicode classes in patterns.
 */
export const USERNAME_PATTERN =
  /^[A-Za-z0-9\u00C0-\u00D6\u00D8-\u00F6\u00F8-\u024F\u3400-\u4DBF\u4E00-\u9FFF _\-.,@#$%&*+=!?~^'"()[\]{}:;/\\|·]+$/;

export function isUsernameLengthValid(name: string): boolean {
  return name.length >= USERNAME_MIN_LENGTH && name.length <= USERNAME_MAX_LENGTH;
}
