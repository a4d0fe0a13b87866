import { useState } from 'react';
import type { DeviceDisplayContent } from '@/domain/device/device-display-content';
import { isDisplayContentPending, resolveDisplayContentPreviewImage } from '@/domain/device/display-content';
import { DisplayContentPendingBadge } from '@/features/templates/shared/display-content-pending-badge';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';
import { OptimizedImage } from '@/ui/widgets/optimized-image';

export interface PictureSize {
  width: number;
  height: number;
}

interface DeviceThumbnailProps {
  display?: DeviceDisplayContent | null;
  /** Called with the natural size of the picture when it has loaded. */
  onSizeKnown: (size: PictureSize) => void;
}

/** The room for the picture inside its frame. */
const ROOM: PictureSize = { width: 91, height: 64 };

/** The whole picture in its own shape, so that its corners can be rounded. */
function fitIntoRoom({ width, height }: PictureSize): PictureSize {
  const scale = Math.min(ROOM.width / width, ROOM.height / height);
  return { width: width * scale, height: height * scale };
}

/** What a device's screen shows, small. */
export function DeviceThumbnail({ display, onSizeKnown }: DeviceThumbnailProps) {
  const { thumbnailUrl } = resolveDisplayContentPreviewImage(display);
  const isPending = isDisplayContentPending(display);
  const [size, setSize] = useState(ROOM);
  return (
    <Box
      className={cn(
        'h-[72px] w-[99px] items-center justify-center rounded-xl p-1',
        thumbnailUrl ? 'bg-gray-300' : 'bg-base-bg',
      )}
    >
      <OptimizedImage
        testID="device-picture"
        uri={thumbnailUrl}
        contentFit="contain"
        showRetry={false}
        style={[size, { borderRadius: 6, opacity: isPending ? 0.3 : 1 }]}
        onLoad={({ source: { width, height } }) => {
          if (!width || !height) return;
          setSize(fitIntoRoom({ width, height }));
          onSizeKnown({ width, height });
        }}
      />
      {isPending && <DisplayContentPendingBadge variant="compact" />}
    </Box>
  );
}
