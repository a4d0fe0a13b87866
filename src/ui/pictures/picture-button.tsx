import { type ComponentRef, type ReactElement, useRef } from 'react';
import type { View } from 'react-native';
import type { Size } from '@/core/helpers/fit-into';
import { HapticPressable } from '../feedback/haptic-pressable';

/** Where a pressed picture is on the screen. */
export interface PictureMeasurement extends Size {
  x: number;
  y: number;
  pageX: number;
  pageY: number;
}

/** A pressed thumbnail: what to show large, and from where on the screen it grows. */
export interface PressedPicture {
  title?: string;
  imageUrl: string;
  measurement?: PictureMeasurement;
  /** The natural size of the picture, once it has loaded. */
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

/** Makes a row's thumbnail a button of its own, when there is a picture to show. */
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
