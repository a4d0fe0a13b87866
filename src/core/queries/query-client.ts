import { type DefaultOptions, MutationCache, QueryCache, QueryClient } from '@tanstack/react-query';
import { invokeGlobalErrorHandler } from '../http/global-error-handler';
import { isAuthError } from '../http/http-error-policy';
import { reloadIfGone } from './gone-records';

interface ErrorMeta extends Record<string, unknown> {
  /** For callers that handle the error themselves. */
  skipGlobalErrorHandler?: boolean;
}

interface QueryErrorMeta extends ErrorMeta {
  /** Ignores errors of refetches, except authentication errors. */
  skipGlobalErrorHandlerWhenDataExists?: boolean;
}

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: QueryErrorMeta;
    mutationMeta: ErrorMeta;
  }
}

/** Passes errors of queries and mutations to the global error handler, unless their `meta` prevents it. */
export function createQueryClient(defaultOptions?: DefaultOptions): QueryClient {
  return new QueryClient({
    queryCache: new QueryCache({
      onError: (error, { meta, state }) => {
        const isSilentRefetch = meta?.skipGlobalErrorHandlerWhenDataExists && state.data !== undefined;
        if (meta?.skipGlobalErrorHandler || (isSilentRefetch && !isAuthError(error))) return;
        invokeGlobalErrorHandler(error);
      },
    }),
    mutationCache: new MutationCache({
      onError: (error, _variables, _onMutateResult, { meta }, { client }) => {
        if (!meta?.skipGlobalErrorHandler) invokeGlobalErrorHandler(error);
        reloadIfGone(client, error);
      },
    }),
    defaultOptions: { queries: { retry: false, refetchOnWindowFocus: false, ...defaultOptions?.queries } },
  });
}
