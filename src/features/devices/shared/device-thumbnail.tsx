import type { Size } from '@/core/helpers/fit-into';
import type { DeviceDisplayContent } from '@/domain/device/device-display-content';
import { isDisplayContentPending, resolveDisplayContentPreviewImage } from '@/domain/device/display-content';
import { createDisplayContentPreviewKey } from '@/domain/device/display-content-detail';
import { FramedPicture } from '@/ui/pictures/framed-picture';
import { buildPictureKey } from '@/ui/pictures/picture-key';
import { DisplayContentPendingBadge } from './display-content-pending-badge';

interface DeviceThumbnailProps {
  display?: DeviceDisplayContent | null;
  /** Called with the natural size of the picture when it has loaded. */
  onSizeKnown: (size: Size) => void;
}

const ROOM: Size = { width: 91, height: 64 };

export function DeviceThumbnail({ display, onSizeKnown }: DeviceThumbnailProps) {
  const { thumbnailUrl } = resolveDisplayContentPreviewImage(display);
  const isPending = isDisplayContentPending(display);
  return (
    <FramedPicture
      testID="device-picture"
      uri={thumbnailUrl}
      cacheKey={buildPictureKey(thumbnailUrl, createDisplayContentPreviewKey(display ?? {}))}
      room={ROOM}
      faded={isPending}
      onSizeKnown={onSizeKnown}
    >
      {isPending && <DisplayContentPendingBadge variant="compact" />}
    </FramedPicture>
  );
}
