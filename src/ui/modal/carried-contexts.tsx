import { QueryClientContext } from '@tanstack/react-query';
import { NavigationContext, NavigationRouteContext } from 'expo-router/react-navigation';
import { type Context, type ReactNode, use } from 'react';

type AnyContext = Context<unknown>;

const carried = [QueryClientContext, NavigationContext, NavigationRouteContext] as unknown as AnyContext[];

/**
 * A modal is drawn by the portal host, which stands outside most of the app's providers. Contexts named here
 * reach the modal's content from the place where the modal was written. Call it while modules load.
 */
export function carryContextIntoModals<T>(context: Context<T>): void {
  carried.push(context as unknown as AnyContext);
}

/** `node` inside the contexts that hold where this hook is called. */
export function useCarriedContexts(node: ReactNode): ReactNode {
  let wrapped = node;
  for (const AnyProvider of carried) {
    wrapped = <AnyProvider value={use(AnyProvider)}>{wrapped}</AnyProvider>;
  }
  return wrapped;
}
