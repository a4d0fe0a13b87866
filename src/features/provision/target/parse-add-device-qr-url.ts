export interface AddDeviceQrCode {
  /** In uppercase or lowercase, as on the label. */
  sn: string;
  rawQrUrl: string;
}

export type AddDeviceQrParseResult =
  ({ ok: true } & AddDeviceQrCode) | { ok: false; reason: 'invalidUrl' | 'missingSn'; rawQrUrl: string };

const SCHEMES = ['http:', 'https:'];

/** The QR code on a label is a web address, so that it also works in other apps. Only `sn` is needed here. */
export function parseAddDeviceQrUrl(rawQrUrl: string): AddDeviceQrParseResult {
  const url = URL.canParse(rawQrUrl) ? new URL(rawQrUrl) : undefined;
  if (!url || !SCHEMES.includes(url.protocol)) return { ok: false, reason: 'invalidUrl', rawQrUrl };
  const sn = url.searchParams.get('sn')?.trim();
  return sn ? { ok: true, sn, rawQrUrl } : { ok: false, reason: 'missingSn', rawQrUrl };
}
