import { useEffect, useRef } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import type { useServerConfig } from './use-server-config';

const TEST_INTERVAL_MS = 5000;

type Checks = Pick<ReturnType<typeof useServerConfig>, 'testLatencies' | 'verifySavedPrivateServers'>;

/** Knows how the servers are before the sheet is first opened, and keeps it up to date while it is open. */
export function useLatencySchedule(visible: boolean, { testLatencies, verifySavedPrivateServers }: Checks) {
  const hasChecked = useRef(false);
  const checkAll = useStableCallback(() => {
    hasChecked.current = true;
    void testLatencies();
    void verifySavedPrivateServers();
  });

  useEffect(() => {
    if (visible || !hasChecked.current) checkAll();
    if (!visible) return;
    let isTesting = false;
    const timer = setInterval(async () => {
      if (isTesting) return;
      isTesting = true;
      await testLatencies();
      isTesting = false;
    }, TEST_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [visible, checkAll, testLatencies]);
}
