import { type DefaultOptions, MutationCache, QueryCache, QueryClient } from '@tanstack/react-query';
import { invokeGlobalErrorHandler } from '../http/global-error-handler';
import { isAuthError } from '../http/http-error-policy';
import { reloadIfGone } from './gone-records';

interface ErrorMeta extends Record<string, unknown> {
  /** The caller deals with the failure itself. */
  skipGlobalErrorHandler?: boolean;
}

interface QueryErrorMeta extends ErrorMeta {
  /** A refetch of data already on screen fails silently. */
  skipGlobalErrorHandlerWhenDataExists?: boolean;
}

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: QueryErrorMeta;
    mutationMeta: ErrorMeta;
  }
}

/** Failures of queries and mutations go to the global error handler, unless their meta says otherwise. */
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
