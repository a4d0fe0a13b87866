import { memo, useRef } from 'react';
import { Keyboard } from 'react-native';
import { calculateAspectRatio } from '@/core/helpers/calculate-aspect-ratio';
import type { Size } from '@/core/helpers/fit-into';
import type { DeviceResource } from '@/domain/device/device-resource';
import { resolveDisplayContentPreviewImage } from '@/domain/device/display-content';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { PictureButton, type PressedPicture } from '@/ui/pictures/picture-button';
import { HighlightedText } from '@/ui/search/highlighted-text';
import type { HighlightSpec } from '@/ui/search/text-highlight';
import { SelectionMark } from '@/ui/selection/selection-mark';
import { DeviceCondition } from './device-condition';
import { DeviceStatusIcon } from './device-status-icon';
import { DeviceThumbnail } from './device-thumbnail';

interface DeviceListItemProps {
  device: DeviceResource;
  /** `aspectRatio` is that of the thumbnail, and undefined until it has loaded. */
  onPress: (device: DeviceResource, aspectRatio?: number) => void;
  onLongPress?: (device: DeviceResource) => void;
  /** Without it, pressing the thumbnail calls `onPress`. */
  onImagePress?: (picture: PressedPicture) => void;
  keywords?: readonly HighlightSpec[];
  selectable?: boolean;
  selected?: boolean;
}

export const DeviceListItem = memo(function DeviceListItem({
  device,
  onPress,
  onLongPress,
  onImagePress,
  keywords,
  selectable = false,
  selected = false,
}: DeviceListItemProps) {
  const pictureSize = useRef<Size>(undefined);

  const thumbnail = (
    <DeviceThumbnail
      display={device.display}
      onSizeKnown={(size) => {
        pictureSize.current = size;
      }}
    />
  );

  function press() {
    Keyboard.dismiss();
    onPress(device, pictureSize.current && calculateAspectRatio(pictureSize.current));
  }

  return (
    <HapticPressable
      accessibilityRole={selectable ? 'checkbox' : 'button'}
      aria-checked={selectable ? selected : undefined}
      className={cn(
        'mb-4 flex-row items-center rounded-2xl border p-[7px]',
        selected ? 'border-primary-600 bg-primary-100' : 'border-outline-100 bg-background-500',
      )}
      onPress={press}
      onLongPress={onLongPress && (() => onLongPress(device))}
    >
      {selectable && (
        <Box pointerEvents="none" className="mr-2 w-6 items-center">
          <SelectionMark selected={selected} />
        </Box>
      )}
      {onImagePress ? (
        <PictureButton
          title={device.name}
          imageUrl={resolveDisplayContentPreviewImage(device.display).imageUrl}
          getPictureSize={() => pictureSize.current}
          onPress={onImagePress}
        >
          {thumbnail}
        </PictureButton>
      ) : (
        thumbnail
      )}
      <Box className="ml-3 flex-1 gap-1.5">
        <Box className="flex-row items-start gap-2">
          <Box className="flex-1">
            <HighlightedText numberOfLines={2} keywords={keywords} className="text-md font-medium">
              {device.name}
            </HighlightedText>
            {device.model ? <Text className="text-sm text-typography-secondary">{device.model}</Text> : null}
          </Box>
          <DeviceStatusIcon device={device} className="mt-px mr-1" />
        </Box>
        <DeviceCondition device={device} />
      </Box>
    </HapticPressable>
  );
});
