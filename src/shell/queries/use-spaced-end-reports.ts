import { useEffect, useRef } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';

/** A little more than the time in which a second report is taken for a repetition of the first. */
const SPACING_MS = 550;

/**
 * A list reports its end once for each length it has, and a report that comes soon after another is not acted
 * on: whoever scrolls fast would be stuck there. Such a report is held back until it counts.
 */
export function useSpacedEndReports(onEndReached: () => void): () => void {
  const lastReport = useRef(Number.NEGATIVE_INFINITY);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function report() {
    lastReport.current = Date.now();
    onEndReached();
  }
  return useStableCallback(() => {
    clearTimeout(timer.current);
    const wait = lastReport.current + SPACING_MS - Date.now();
    if (wait > 0) timer.current = setTimeout(report, wait);
    else report();
  });
}
