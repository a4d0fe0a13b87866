/** What a device's label says. */
export interface AddDeviceQrCode {
  /** In the letters of the label. */
  sn: string;
  rawQrUrl: string;
}

export type AddDeviceQrParseResult =
  ({ ok: true } & AddDeviceQrCode) | { ok: false; reason: 'invalidUrl' | 'missingSn'; rawQrUrl: string };

const SCHEMES = ['http:', 'https:'];

/** Labels carry a web address, so that any camera leads somewhere; all that counts here is its `sn`. */
export function parseAddDeviceQrUrl(rawQrUrl: string): AddDeviceQrParseResult {
  const url = URL.canParse(rawQrUrl) ? new URL(rawQrUrl) : undefined;
  if (!url || !SCHEMES.includes(url.protocol)) return { ok: false, reason: 'invalidUrl', rawQrUrl };
  const sn = url.searchParams.get('sn')?.trim();
  return sn ? { ok: true, sn, rawQrUrl } : { ok: false, reason: 'missingSn', rawQrUrl };
}
