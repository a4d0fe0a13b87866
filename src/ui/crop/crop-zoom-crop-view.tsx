import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { clamp, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import { fitFrame, getFrameLimits } from '@/domain/crop/crop-frame';
import type { CropRect, Size } from '@/domain/crop/crop-rect';
import { Box } from '../kit/box';
import { CropFrame } from './crop-frame';
import { CropMask } from './crop-mask';
import { useCropMotion } from './use-crop-motion';
import { ZoomedPicture } from './zoomed-picture';

export interface CropViewHandle {
  /** What the frame shows, in the picture's pixels. Throws while there is nothing to see. */
  crop: () => { crop: CropRect };
}

export interface CropZoomCropViewProps {
  ref?: Ref<CropViewHandle>;
  image: Size & { uri: string };
  /** The user pulls the frame to any shape. */
  resizable: boolean;
  /** The frame otherwise; it shrinks to the picture but never grows. */
  fixedCropSize?: Size;
  showLockIcon?: boolean;
  /** How far the picture can be zoomed into. */
  maxScale?: number;
  isRound?: boolean;
}

/** A picture to be moved and zoomed by the fingers under a frame that shows what will be left of it. */
export function CropZoomCropView({ ref, ...props }: CropZoomCropViewProps) {
  const [container, setContainer] = useState<Size>();
  const stage = useRef<CropViewHandle>(null);
  useImperativeHandle(ref, () => ({
    crop: () => {
      if (!stage.current) throw new Error('The zoom view is not available');
      return stage.current.crop();
    },
  }));
  return (
    <Box
      className="flex-1 overflow-hidden"
      onLayout={({ nativeEvent: { layout } }) => {
        const { width, height } = layout;
        if (width !== container?.width || height !== container.height) setContainer({ width, height });
      }}
    >
      {container && container.width > 0 && container.height > 0 && (
        <CropStage ref={stage} {...props} container={container} />
      )}
    </Box>
  );
}

function CropStage({
  ref,
  image,
  container,
  resizable,
  fixedCropSize,
  showLockIcon = false,
  maxScale,
  isRound = false,
}: CropZoomCropViewProps & { container: Size }) {
  const limits = getFrameLimits(image, container);
  const fixedFrame = fixedCropSize && !resizable ? fitFrame(fixedCropSize, limits) : undefined;
  const { motion, moves } = useCropMotion({ picture: image, frame: fixedFrame ?? limits.max, maxScale });
  const { frameWidth, frameHeight } = motion;
  const frameStyle = useAnimatedStyle(() => ({ width: frameWidth.get(), height: frameHeight.get() }));
  useImperativeHandle(ref, () => ({ crop: () => ({ crop: moves.takeRect() }) }));

  const resize = (width: number, height: number) => {
    'worklet';
    moves.resizeFrame(
      clamp(width, limits.min.width, limits.max.width),
      clamp(height, limits.min.height, limits.max.height),
    );
  };
  const settle = useEffectEvent(() =>
    scheduleOnUI(() => {
      'worklet';
      if (fixedFrame) moves.resizeFrame(fixedFrame.width, fixedFrame.height);
      else resize(frameWidth.get(), frameHeight.get());
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another room for the same picture asks for it.
  useEffect(() => settle(), [container]);
  return (
    <>
      <ZoomedPicture image={image} container={container} motion={motion} moves={moves} />
      <CropMask frameStyle={frameStyle} isRound={isRound} />
      <CropFrame
        frameStyle={frameStyle}
        isRound={isRound}
        isLocked={showLockIcon && !resizable}
        motion={motion}
        resize={resizable ? resize : undefined}
      />
    </>
  );
}
