export interface OtaUpgradeError {
  /** Names an entry of the request, as `devices.N…` or `devices[N]…`, counted from 0. */
  field_path?: string;
  /** Usually the device id. */
  field_value?: string;
  /** An error code for `resolveOtaErrorMessage`, or a text. */
  message?: string;
}

export interface OtaUpgradeResponse {
  accepted: string[];
  errors: OtaUpgradeError[];
  results: { accepted: number; rejected: number; total: number };
}

/** The reply as it may arrive: the server leaves out empty lists. */
export type OtaUpgradeReply = Omit<OtaUpgradeResponse, 'accepted' | 'errors'> &
  Partial<{ [K in 'accepted' | 'errors']: OtaUpgradeResponse[K] | null }>;

export function normalizeOtaUpgradeResponse(reply: OtaUpgradeReply): OtaUpgradeResponse {
  return { ...reply, accepted: reply.accepted ?? [], errors: reply.errors ?? [] };
}
