import { useEffect, useRef, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import type { Place } from './image-flight-path';

const FLIGHT_MS = 350;
const FADE_IN_MS = 300;
const FADE_OUT_MS = 100;

interface ImageFlightOptions {
  visible: boolean;
  /** Where the picture is on the page. Without it the picture only fades in and out. */
  start?: Place;
  end: Place;
  /** Called when the picture is back on the page. */
  onLanded: () => void;
}

/**
 * A copy of the picture flies from the page into the modal. There the picture itself takes over as soon as the
 * flight has ended and it has loaded, whichever comes last. Closing goes the same way back.
 */
export function useImageFlight({ visible, start, end, onLanded }: ImageFlightOptions) {
  const hasFlight = start !== undefined;
  const [isFlying, setIsFlying] = useState(hasFlight);
  const [isAway, setIsAway] = useState(visible);
  /** 0 on the page, 1 in the modal. */
  const progress = useSharedValue(0);
  /** How much of the picture itself is seen. */
  const presence = useSharedValue(0);
  const isLoaded = useSharedValue(false);

  function takeOver() {
    'worklet';
    if (presence.get() !== 0 || progress.get() !== 1 || !isLoaded.get()) return;
    presence.set(
      withTiming(1, { duration: FADE_IN_MS }, (finished) => {
        if (finished) scheduleOnRN(setIsFlying, false);
      }),
    );
  }

  const open = useStableCallback(() => {
    setIsAway(true);
    setIsFlying(hasFlight);
    presence.set(hasFlight ? 0 : 1);
    progress.set(
      hasFlight ? withTiming(1, { duration: FLIGHT_MS }, (finished) => finished && takeOver()) : 1,
    );
  });

  const land = useStableCallback(() => {
    setIsAway(false);
    onLanded();
  });
  const close = useStableCallback(() => {
    setIsFlying(hasFlight);
    presence.set(withTiming(0, { duration: FADE_OUT_MS }));
    progress.set(
      withTiming(0, { duration: hasFlight ? FLIGHT_MS : FADE_OUT_MS }, (finished) => {
        if (finished) scheduleOnRN(land);
      }),
    );
  });

  const wasOpened = useRef(false);
  useEffect(() => {
    if (visible) open();
    else if (wasOpened.current) close();
    wasOpened.current ||= visible;
  }, [visible, open, close]);

  const copyStyle = useAnimatedStyle(() => {
    const { x, y, width, height } = start ?? end;
    const way = progress.get();
    return {
      transform: [
        { translateX: x + way * (end.x - x) },
        { translateY: y + way * (end.y - y) },
        { scaleX: (width + way * (end.width - width)) / end.width },
        { scaleY: (height + way * (end.height - height)) / end.height },
      ],
    };
  });

  // On the thread of the animations: read on this one, a value just set may still be the old one.
  const onLoaded = () =>
    scheduleOnUI(() => {
      'worklet';
      isLoaded.set(true);
      takeOver();
    });
  return { isAway, isFlying, presence, copyStyle, onLoaded };
}
