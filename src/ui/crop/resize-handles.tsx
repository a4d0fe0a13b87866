import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useSharedValue } from 'react-native-reanimated';
import { Box } from '../kit/box';
import { cn } from '../kit/tv';
import type { CropMotion } from './use-crop-motion';

/** Resizes the frame within its limits. Runs on the UI thread. */
export type ResizeFrame = (width: number, height: number) => void;

interface HandleSpec {
  /** Side of the frame that the handle moves: -1 for left or top, 1 for right or bottom, 0 for none. */
  x: -1 | 0 | 1;
  y: -1 | 0 | 1;
  /** Classes of the touch area. */
  place: string;
  /** Classes of the visible mark. */
  mark: string;
}

// The touch areas of the edges end before the corners, which have handles of their own.
const handles: readonly HandleSpec[] = [
  { x: -1, y: 0, place: 'inset-y-[22px] left-0 w-7', mark: 'top-1/2 -left-0.5 -mt-[9px] h-[18px] w-0.5' },
  { x: 1, y: 0, place: 'inset-y-[22px] right-0 w-7', mark: 'top-1/2 -right-0.5 -mt-[9px] h-[18px] w-0.5' },
  { x: 0, y: -1, place: 'inset-x-[22px] top-0 h-7', mark: '-top-0.5 left-1/2 -ml-[9px] h-0.5 w-[18px]' },
  { x: 0, y: 1, place: 'inset-x-[22px] bottom-0 h-7', mark: '-bottom-0.5 left-1/2 -ml-[9px] h-0.5 w-[18px]' },
  { x: -1, y: -1, place: '-top-3.5 -left-3.5', mark: '-top-0.5 -left-0.5 border-t-2 border-l-2' },
  { x: 1, y: -1, place: '-top-3.5 -right-3.5', mark: '-top-0.5 -right-0.5 border-t-2 border-r-2' },
  { x: -1, y: 1, place: '-bottom-3.5 -left-3.5', mark: '-bottom-0.5 -left-0.5 border-b-2 border-l-2' },
  { x: 1, y: 1, place: '-right-3.5 -bottom-3.5', mark: '-right-0.5 -bottom-0.5 border-r-2 border-b-2' },
];

interface ResizeHandlesProps {
  motion: CropMotion;
  resize: ResizeFrame;
}

/** Handles on the corners and edges. The frame stays centered: the opposite side moves as well. */
export const ResizeHandles = (props: ResizeHandlesProps) =>
  handles.map((handle) => <ResizeHandle key={`${handle.x} ${handle.y}`} {...handle} {...props} />);

function ResizeHandle({ x, y, place, mark, motion, resize }: HandleSpec & ResizeHandlesProps) {
  const { frameWidth, frameHeight } = motion;
  const start = useSharedValue({ width: 0, height: 0 });
  const isCorner = x !== 0 && y !== 0;
  const gesture = usePanGesture({
    testID: `crop-handle ${x} ${y}`,
    maxPointers: 1,
    minDistance: 0,
    hitSlop: isCorner ? 14 : 0,
    onActivate: () => {
      'worklet';
      start.set({ width: frameWidth.get(), height: frameHeight.get() });
    },
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      const { width, height } = start.get();
      resize(width + 2 * x * translationX, height + 2 * y * translationY);
    },
    onDeactivate: () => {
      'worklet';
      resize(Math.round(frameWidth.get()), Math.round(frameHeight.get()));
    },
  });
  return (
    <>
      <Box
        pointerEvents="none"
        className={cn(
          'absolute border-indicator-primary',
          isCorner ? 'size-3.5' : 'bg-indicator-primary',
          mark,
        )}
      />
      <GestureDetector gesture={gesture}>
        <Animated.View className={cn('absolute', isCorner && 'size-[50px]', place)} />
      </GestureDetector>
    </>
  );
}
