import { isRecord } from '@/domain/is-record';
import { findInvalidFields } from './find-invalid-fields';

/** `expires_in` and `refresh_expires_in` are in seconds. */
export interface LoginResponse {
  user_id: string;
  username: string;
  email: string;
  access_token: string;
  refresh_token: string;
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

/** An invalid result contains only types and field names, no values, so that it can be logged. */
export function validateLoginResponse(data: unknown): LoginResponseCheck {
  const invalidFields = findInvalidFields(data, REQUIRED_FIELDS);
  if (!invalidFields.length) return { valid: true, data: data as LoginResponse };
  const dataKeys = isRecord(data) ? Object.keys(data).sort() : [];
  return { valid: false, dataType: getDataType(data), dataKeys, invalidFields };
}
