import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Box } from '../kit/box';

/** From the first touch of a double press to the second. Nobody reads what is new and presses on in less. */
const DOUBLE_PRESS_MS = 350;

interface SettledViewProps {
  /** What stands here; another one may come with the press. */
  step: string;
  children: ReactNode;
}

/**
 * Lets no double press through to the step that its first half has led to. A step that came by itself can be
 * pressed at once: a finger may be waiting for it.
 */
export function SettledView({ step, children }: SettledViewProps) {
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  const [settledStep, setSettledStep] = useState(step);
  useLayoutEffect(() => {
    const restMs = touchedAt.current + DOUBLE_PRESS_MS - Date.now();
    if (restMs <= 0) return setSettledStep(step);
    const timer = setTimeout(() => setSettledStep(step), restMs);
    return () => clearTimeout(timer);
  }, [step]);
  return (
    <Box
      // Android has no view for a box that only lays out: with each change of `pointerEvents` one would come or go,
      // and everything in it be taken out and put back.
      collapsable={false}
      className="flex-1"
      pointerEvents={step === settledStep ? undefined : 'none'}
      onStartShouldSetResponderCapture={() => {
        touchedAt.current = Date.now();
        return false;
      }}
    >
      {children}
    </Box>
  );
}
