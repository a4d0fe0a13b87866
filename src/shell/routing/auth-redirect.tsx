import { type Href, useRootNavigationState, useRouter } from 'expo-router';
import { useEffect } from 'react';

/** Replaces all screens with `href`, so that the user can't go back to them. */
export function AuthRedirect({ href }: { href: Href }) {
  const router = useRouter();
  // Not `router.canDismiss()`, which doesn't include a screen that was opened immediately before.
  const rootStack = useRootNavigationState()?.routes[0]?.state;
  // Repeated when the stack changes, because another screen may have opened at the same time.
  useEffect(() => {
    if (rootStack && rootStack.routes.length > 1) router.dismissAll();
    router.replace(href);
  }, [router, href, rootStack]);
  return null;
}
