const EMAIL_MAX_LENGTH = 254;
const LABEL = '[A-Za-z0-9](?:[A-Za-z0-9-]{0,61}[A-Za-z0-9])?';
const EMAIL = new RegExp(`^[A-Za-z0-9.!#$%&'*+/=?^_\`{|}~-]+@${LABEL}(?:\\.${LABEL})+$`);

export function isValidEmail(text?: string | null): boolean {
  return !!text && text.length <= EMAIL_MAX_LENGTH && EMAIL.test(text);
}
