import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useSharedValue } from 'react-native-reanimated';
import { Box } from '../kit/box';
import { cn } from '../kit/tv';
import type { CropMotion } from './use-crop-motion';

/** Gives the frame a size, as far as it can have it. Runs on the UI thread. */
export type ResizeFrame = (width: number, height: number) => void;

interface HandleSpec {
  /** The side of the frame that it pulls at: -1 left or top, 1 right or bottom. */
  x: -1 | 0 | 1;
  y: -1 | 0 | 1;
  /** Where it can be touched. */
  place: string;
  /** What is seen of it. */
  mark: string;
}

// The strips along the edges lie inside the frame and leave its corners to the others.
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

/** The corners and edges by which the frame is pulled. It keeps its middle: the side opposite moves as well. */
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
