import { QueryClientContext } from '@tanstack/react-query';
import { NavigationContext, NavigationRouteContext } from 'expo-router/react-navigation';
import { type Context, type ReactNode, use } from 'react';

type AnyContext = Context<unknown>;

const carried = [QueryClientContext, NavigationContext, NavigationRouteContext] as unknown as AnyContext[];

/**
 * Makes a context available in the content of modals, with the value that it has where the modal is declared. The
 * portal host renders modals outside most of the app's providers. Call this while modules load.
 */
export function carryContextIntoModals<T>(context: Context<T>): void {
  carried.push(context as unknown as AnyContext);
}

/** Wraps `node` in providers with the current context values of the calling component. */
export function useCarriedContexts(node: ReactNode): ReactNode {
  let wrapped = node;
  for (const AnyProvider of carried) {
    wrapped = <AnyProvider value={use(AnyProvider)}>{wrapped}</AnyProvider>;
  }
  return wrapped;
}
