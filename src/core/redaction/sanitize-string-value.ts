import { isSensitiveKey } from './key-classes';
import { REDACTED_PLACEHOLDER } from './placeholders';

const BEARER_CREDENTIAL = /bearer\s+[A-Za-z0-9._~+/=-]{8,}/gi;
const BASIC_CREDENTIAL = /basic\s+[A-Za-z0-9._~+/=-]{8,}/gi;
// Skips redacted values, because logs are redacted when they are written and again when they are exported.
const QUERY_PARAMETER = /([?&])([^=&?#\s]+)=(?!\[REDACTED\])[^&#\s"',}\]]*/g;
const EMAIL_ADDRESS = /\b([A-Za-z0-9._%+-])[A-Za-z0-9._%+-]*@([A-Za-z0-9.-]+\.[A-Za-z]{2,})\b/g;
const MOBILE_NUMBER = /\b(?:\+?\d{1,3}[- ]?)?1[3-9]\d{9}\b/g;

export const maskEmail = (text: string): string => text.replace(EMAIL_ADDRESS, '$1***@$2');

function maskMobileNumber(match: string): string {
  const digits = match.replace(/\D/g, '');
  return `${digits.slice(0, 3)}****${digits.slice(-4)}`;
}

/** Removes credentials, and masks email addresses and mobile numbers. */
export function sanitizeStringValue(text: string): string {
  const withoutCredentials = text
    .replace(BEARER_CREDENTIAL, `Bearer ${REDACTED_PLACEHOLDER}`)
    .replace(BASIC_CREDENTIAL, `Basic ${REDACTED_PLACEHOLDER}`)
    .replace(QUERY_PARAMETER, (parameter, separator, name) =>
      isSensitiveKey(name) ? `${separator}${name}=${REDACTED_PLACEHOLDER}` : parameter,
    );
  return maskEmail(withoutCredentials).replace(MOBILE_NUMBER, maskMobileNumber);
}
