import { type ComponentRef, type ReactElement, useRef } from 'react';
import type { View } from 'react-native';
import type { Size } from '@/core/helpers/fit-into';
import { HapticPressable } from '../feedback/haptic-pressable';

/** Position of a pressed thumbnail, as measured by `View.measure`. */
export interface PictureMeasurement extends Size {
  x: number;
  y: number;
  pageX: number;
  pageY: number;
}

/** The picture to enlarge, and the thumbnail's position, where the animation starts. */
export interface PressedPicture {
  title?: string;
  imageUrl: string;
  measurement?: PictureMeasurement;
  /** Natural size of the picture. Undefined until it has loaded. */
  resolution?: Size;
}

interface PictureButtonProps extends Pick<PressedPicture, 'title'> {
  imageUrl?: string;
  getPictureSize: () => Size | undefined;
  onPress: (picture: PressedPicture) => void;
  onLongPress?: () => void;
  /** The thumbnail. */
  children: ReactElement;
}

/** Makes a thumbnail pressable. Without `imageUrl`, it is only displayed. */
export function PictureButton(props: PictureButtonProps) {
  const { title, imageUrl, getPictureSize, onPress, onLongPress, children } = props;
  const frame = useRef<ComponentRef<typeof View>>(null);
  if (!imageUrl) return children;

  function press(url: string) {
    const picture = { title, imageUrl: url, resolution: getPictureSize() };
    if (!frame.current) return onPress(picture);
    frame.current.measure((x, y, width, height, pageX, pageY) =>
      onPress({ ...picture, measurement: { x, y, width, height, pageX, pageY } }),
    );
  }
  return (
    <HapticPressable ref={frame} aria-label={title} onPress={() => press(imageUrl)} onLongPress={onLongPress}>
      {children}
    </HapticPressable>
  );
}
