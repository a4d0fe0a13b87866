import { type ComponentRef, type ReactElement, useRef } from 'react';
import type { View } from 'react-native';
import type { DeviceResource } from '@/domain/device/device-resource';
import { resolveDisplayContentPreviewImage } from '@/domain/device/display-content';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import type { PictureSize } from './device-thumbnail';

/** A pressed thumbnail: what to show large, and from where on the screen it grows. */
export interface PressedDevicePicture {
  title?: string;
  imageUrl: string;
  measurement?: PictureSize & { x: number; y: number; pageX: number; pageY: number };
  /** The natural size of the picture, once it has loaded. */
  resolution?: PictureSize;
}

interface DevicePictureButtonProps {
  device: DeviceResource;
  getPictureSize: () => PictureSize | undefined;
  onPress: (picture: PressedDevicePicture) => void;
  /** The thumbnail. */
  children: ReactElement;
}

/** Makes a row's thumbnail a button of its own, when there is a picture to show. */
export function DevicePictureButton({ device, getPictureSize, onPress, children }: DevicePictureButtonProps) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const { imageUrl } = resolveDisplayContentPreviewImage(device.display);
  if (!imageUrl) return children;

  const picture = { title: device.name, imageUrl };
  function press() {
    const resolution = getPictureSize();
    if (!frame.current) return onPress({ ...picture, resolution });
    frame.current.measure((x, y, width, height, pageX, pageY) =>
      onPress({ ...picture, resolution, measurement: { x, y, width, height, pageX, pageY } }),
    );
  }
  return (
    <HapticPressable ref={frame} accessibilityRole="imagebutton" aria-label={device.name} onPress={press}>
      {children}
    </HapticPressable>
  );
}
