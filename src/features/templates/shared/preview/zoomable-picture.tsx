import { type ComponentRef, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { ResumableZoom } from 'react-native-zoom-toolkit';
import type { Size } from '@/core/helpers/fit-into';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';
import { OptimizedImage } from '@/ui/pictures/optimized-image';

interface ZoomablePictureProps {
  uri: string;
  cacheKey?: string;
  size: Size;
  /** Opacity of the picture. */
  presence: SharedValue<number>;
  /** Set to true while the picture is zoomed or moved. */
  isTouched: SharedValue<boolean>;
  onLoaded: () => void;
  /** Called with the picture's position on the screen after the opening animation. */
  onRest: (pageX: number, pageY: number) => void;
}

/** Time until the picture has faded in and the modal has stopped moving. */
const REST_MS = 1000;
const SMALLEST_MOVE = 0.1;

export function ZoomablePicture(props: ZoomablePictureProps) {
  const { uri, cacheKey, size, presence, isTouched, onLoaded, onRest } = props;
  const picture = useRef<ComponentRef<typeof View>>(null);
  const restTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(restTimer.current), []);
  const [isFree, setIsFree] = useState(false);
  const style = useAnimatedStyle(() => ({ opacity: presence.get() }));

  function load() {
    onLoaded();
    clearTimeout(restTimer.current);
    restTimer.current = setTimeout(() => {
      picture.current?.measure((_x, _y, _width, _height, pageX, pageY) => onRest(pageX, pageY));
    }, REST_MS);
  }
  return (
    <ResumableZoom
      maxScale={5}
      panMode="friction"
      extendGestures
      onUpdate={({ scale, translateX, translateY }) => {
        'worklet';
        const move = Math.max(Math.abs(translateX), Math.abs(translateY));
        const touched = scale !== 1 || move > SMALLEST_MOVE;
        if (touched === isTouched.get()) return;
        isTouched.set(touched);
        scheduleOnRN(setIsFree, touched);
      }}
    >
      <Animated.View style={style}>
        <Box
          className={cn(
            'rounded-md border p-[5px]',
            isFree ? 'border-transparent' : 'border-outline-200 bg-background-200',
          )}
        >
          <Box ref={picture} collapsable={false} style={size}>
            <OptimizedImage
              testID="zoomable-picture"
              uri={uri}
              cacheKey={cacheKey}
              contentFit="contain"
              // Phones would otherwise decode the picture only at its size before zooming.
              allowDownscaling={false}
              style={{ ...size, borderRadius: 6 }}
              onLoad={load}
              onError={onLoaded}
            />
          </Box>
        </Box>
      </Animated.View>
    </ResumableZoom>
  );
}
