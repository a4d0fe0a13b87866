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
  /** No reply came. */
  isNetworkError: boolean;
  nativeMessage?: string;
  nativeCategory?: NetworkErrorCategory;
  requestState?: { status?: number; timedOut?: boolean; hasError?: boolean };
}

/** React Native's request object keeps the platform's failure text where a reply's text would stand. */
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
    // A browser refuses to give the text of a reply that was asked for as bytes.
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

/** The facts about a failed request that name its cause and go to the log. */
export function buildNetworkDebugInfo(failure: HttpFailure, state?: NetworkState): NetworkDebugInfo {
  const request = failure.request as PlatformRequest | undefined;
  const nativeMessage = getNativeMessage(failure, request);
  // A browser says nothing of its own about a time-out: only the transport's code tells it.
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
