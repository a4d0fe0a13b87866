import { AxiosError } from 'axios';
import type { HttpFailure } from './http-failure';
import {
  classifyNativeNetworkError,
  type NetworkErrorCategory,
  type NetworkState,
} from './native-network-error';
import { resolveRequestUrl } from './request-url';

export interface NetworkDebugInfo {
  code?: string;
  method?: string;
  fullURL?: string;
  timeout?: number;
  /** True when there was no response. */
  isNetworkError: boolean;
  nativeMessage?: string;
  nativeCategory?: NetworkErrorCategory;
  requestState?: { status?: number; timedOut?: boolean; hasError?: boolean };
}

/** After a network error, React Native's `XMLHttpRequest` has the platform's error text in place of a response. */
const RAW_TEXT_MEMBERS = ['_response', 'responseText', 'response'] as const;

type PlatformRequest = Partial<Record<(typeof RAW_TEXT_MEMBERS)[number], unknown>> & {
  status?: number;
  _timedOut?: boolean;
  _hasError?: boolean;
};

function readRawText(request: PlatformRequest, member: (typeof RAW_TEXT_MEMBERS)[number]): unknown {
  try {
    return request[member];
  } catch {
    // `responseText` throws for a request with a binary response type.
    return undefined;
  }
}

function getNativeMessage(failure: HttpFailure, request?: PlatformRequest): string | undefined {
  const cause = failure.cause as { message?: unknown } | null | undefined;
  const rawTexts = request ? RAW_TEXT_MEMBERS.map((member) => readRawText(request, member)) : [];
  return [cause?.message, ...rawTexts].find(
    (text): text is string => typeof text === 'string' && text !== '' && text !== failure.message,
  );
}

/** Used for the log and to choose the error message. */
export function buildNetworkDebugInfo(failure: HttpFailure, state?: NetworkState): NetworkDebugInfo {
  const request = failure.request as PlatformRequest | undefined;
  const nativeMessage = getNativeMessage(failure, request);
  // Browsers provide no error text for a timeout, only axios sets an error code.
  const timedOut = !failure.response && failure.code === AxiosError.ETIMEDOUT;
  return {
    code: failure.code,
    method: failure.config?.method?.toUpperCase(),
    fullURL: resolveRequestUrl(failure.config),
    timeout: failure.config?.timeout,
    isNetworkError: !failure.response,
    nativeMessage,
    nativeCategory:
      classifyNativeNetworkError(nativeMessage, state) ?? (timedOut ? 'request_timeout' : undefined),
    requestState: request && {
      status: request.status,
      timedOut: request._timedOut,
      hasError: request._hasError,
    },
  };
}
