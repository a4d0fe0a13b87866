export type NetworkErrorCategory =
  | 'offline'
  | 'tls_trust_anchor'
  | 'tls_hostname_mismatch'
  | 'android_cleartext_blocked'
  | 'dns_resolution_failed'
  | 'request_timeout'
  | 'connection_refused';

/** Null and undefined mean unknown. */
export interface NetworkState {
  isConnected?: boolean | null;
  isInternetReachable?: boolean | null;
}

interface Signature {
  category: NetworkErrorCategory;
  /** In lowercase. The signature matches when all texts of at least one group occur. */
  texts: string[][];
}

// The first match wins: the text of a TLS error, for example, may also contain "failed to connect".
const SIGNATURES: Signature[] = [
  { category: 'offline', texts: [['appears to be offline'], ['not connected to the internet']] },
  { category: 'tls_trust_anchor', texts: [['trust anchor'], ['certpathvalidatorexception']] },
  { category: 'tls_hostname_mismatch', texts: [['hostname', 'not verified']] },
  { category: 'android_cleartext_blocked', texts: [['cleartext', 'not permitted']] },
  { category: 'dns_resolution_failed', texts: [['unable to resolve host'], ['unknownhostexception']] },
  { category: 'request_timeout', texts: [['timed out'], ['timeout']] },
  { category: 'connection_refused', texts: [['failed to connect'], ['connection refused']] },
];

const isOffline = (state?: NetworkState) =>
  state?.isConnected === false || state?.isInternetReachable === false;

/** Classifies the platform's error text. Needs `state` because an offline phone only reports an unresolved host. */
export function classifyNativeNetworkError(
  nativeMessage?: string,
  state?: NetworkState,
): NetworkErrorCategory | undefined {
  const text = (nativeMessage ?? '').toLowerCase();
  const category = SIGNATURES.find(({ texts }) =>
    texts.some((group) => group.every((part) => text.includes(part))),
  )?.category;
  const mayBeOffline = !category || category === 'dns_resolution_failed';
  return mayBeOffline && isOffline(state) ? 'offline' : category;
}
