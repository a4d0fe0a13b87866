import { type Href, useRootNavigationState, useRouter } from 'expo-router';
import { useEffect } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';

/** Goes to `href` and leaves nothing under it that "back" could lead to. */
export function AuthRedirect({ href }: { href: Href }) {
  const router = useRouter();
  // `router.canDismiss()` doesn't know yet of a screen that was opened just now.
  const rootStack = useRootNavigationState()?.routes[0]?.state;
  const redirect = useStableCallback(() => {
    if (rootStack && rootStack.routes.length > 1) router.dismissAll();
    router.replace(href);
  });
  useEffect(() => redirect(), [redirect]);
  return null;
}
