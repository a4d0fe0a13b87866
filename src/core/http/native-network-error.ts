export type NetworkErrorCategory =
  | 'offline'
  | 'tls_trust_anchor'
  | 'tls_hostname_mismatch'
  | 'android_cleartext_blocked'
  | 'dns_resolution_failed'
  | 'request_timeout'
  | 'connection_refused';

/** Either member may be unknown. */
export interface NetworkState {
  isConnected?: boolean | null;
  isInternetReachable?: boolean | null;
}

interface Signature {
  category: NetworkErrorCategory;
  /** Any of these groups matches when all of its texts occur. */
  texts: string[][];
}

// The order decides: a TLS failure, for one, may also speak of a failed connection.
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

/** Names a failure from the platform's own words; a phone without a network only says that it finds no host. */
export function classifyNativeNetworkError(
  nativeMessage?: string,
  state?: NetworkState,
): NetworkErrorCategory | undefined {
  const text = (nativeMessage ?? '').toLowerCase();
  const category = SIGNATURES.find(({ texts }) =>
    texts.some((group) => group.every((part) => text.includes(part))),
  )?.category;
  const leavesOfflineOpen = !category || category === 'dns_resolution_failed';
  return leavesOfflineOpen && isOffline(state) ? 'offline' : category;
}
