import { useEffect, useImperativeHandle } from 'react';
import { clamp, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import type { Size } from '@/core/helpers/fit-into';
import { useStableCallback } from '../widgets/use-stable-callback';
import { CropFrame } from './crop-frame';
import { CROP_PADDING, calculateCropSize, fitFrame, getFrameLimits, MAX_CROP_SCALE } from './crop-frame-size';
import { CropMask } from './crop-mask';
import type { CropZoomCropViewProps } from './crop-zoom-crop-view';
import { useCropMotion } from './use-crop-motion';
import { ZoomedPicture } from './zoomed-picture';

/** Handles at the very edge of the screen would be the phone's, which takes a pull from there for "back". */
const getFreeRoom = ({ width, height }: Size): Size => ({
  width: width - 2 * CROP_PADDING,
  height: height - 2 * CROP_PADDING,
});

/** The picture, the mask and the frame, in a room whose size is known. */
export function CropStage({
  ref,
  image,
  container,
  ratio,
  maxScale = MAX_CROP_SCALE,
  isRound = false,
}: CropZoomCropViewProps & { container: Size }) {
  const limits = getFrameLimits(image, ratio === undefined ? getFreeRoom(container) : container);
  const frame =
    ratio === undefined
      ? limits.max
      : fitFrame(calculateCropSize(ratio, container.width, container.height), limits);
  const { motion, moves } = useCropMotion(image, frame);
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
  useReaction([ratio, maxScale].join(), () => scheduleOnUI(moves.startOver, frame));
  useReaction([container.width, container.height].join(), () =>
    scheduleOnUI(() => {
      'worklet';
      // A frame of the user's own making is kept as far as there is room for it.
      if (ratio === undefined) resize(frameWidth.get(), frameHeight.get());
      else moves.startOver(frame);
    }),
  );
  return (
    <>
      <ZoomedPicture image={image} container={container} motion={motion} moves={moves} maxScale={maxScale} />
      <CropMask frameStyle={frameStyle} isRound={isRound} />
      <CropFrame
        frameStyle={frameStyle}
        isRound={isRound}
        isLocked={ratio !== undefined}
        motion={motion}
        resize={ratio === undefined ? resize : undefined}
      />
    </>
  );
}

/** Runs `react` at the start and whenever `cause` changes. */
function useReaction(cause: string, react: () => void): void {
  const reaction = useStableCallback(react);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the cause is what the reaction is to.
  useEffect(reaction, [cause, reaction]);
}
