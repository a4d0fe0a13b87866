import { isRecord } from '@/domain/is-record';
import { findInvalidFields } from './find-invalid-fields';

export interface LoginResponse {
  user_id: string;
  username: string;
  email: string;
  access_token: string;
  refresh_token: string;
  /** Lifetimes in seconds. */
  expires_in: number;
  refresh_expires_in: number;
}

export type LoginResponseCheck =
  | { valid: true; data: LoginResponse }
  | { valid: false; dataType: string; dataKeys: string[]; invalidFields: string[] };

const REQUIRED_FIELDS = {
  texts: ['user_id', 'username', 'email', 'access_token', 'refresh_token'],
  numbers: ['expires_in', 'refresh_expires_in'],
};

function getDataType(data: unknown): string {
  if (data === null) return 'null';
  return Array.isArray(data) ? 'array' : typeof data;
}

/** Whether the answer carries credentials; if not, what it was instead, in words that may be logged. */
export function validateLoginResponse(data: unknown): LoginResponseCheck {
  const invalidFields = findInvalidFields(data, REQUIRED_FIELDS);
  if (!invalidFields.length) return { valid: true, data: data as LoginResponse };
  const dataKeys = isRecord(data) ? Object.keys(data).sort() : [];
  return { valid: false, dataType: getDataType(data), dataKeys, invalidFields };
}
