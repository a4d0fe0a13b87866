export interface OtaUpgradeError {
  /** Path of an entry of the request: `devices.N…` or `devices[N]…`, where N counts from 0. */
  field_path?: string;
  /** Usually the device id. */
  field_value?: string;
  /** An error code for `resolveOtaErrorMessage`, or plain text. */
  message?: string;
}

export interface OtaUpgradeResponse {
  accepted: string[];
  errors: OtaUpgradeError[];
  results: { accepted: number; rejected: number; total: number };
}

/** The raw response: empty lists are missing or null. */
export type OtaUpgradeReply = Omit<OtaUpgradeResponse, 'accepted' | 'errors'> &
  Partial<{ [K in 'accepted' | 'errors']: OtaUpgradeResponse[K] | null }>;

export function normalizeOtaUpgradeResponse(reply: OtaUpgradeReply): OtaUpgradeResponse {
  return { ...reply, accepted: reply.accepted ?? [], errors: reply.errors ?? [] };
}
