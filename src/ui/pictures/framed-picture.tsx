import { type ReactNode, useState } from 'react';
import { fitInto, hasSameAspectRatio, type Size } from '@/core/helpers/fit-into';
import { Box } from '../kit/box';
import { cn } from '../kit/tv';
import { OptimizedImage } from './optimized-image';

interface FramedPictureProps {
  uri?: string;
  /** Small version of the picture, shown while it loads. */
  thumbnailUri?: string;
  /** Changes when the picture behind the same URL changes. */
  cacheKey?: string;
  /** Size inside the frame. */
  room: Size;
  /** Called with the natural size of the picture when it has loaded. */
  onSizeKnown?: (size: Size) => void;
  faded?: boolean;
  testID?: string;
  className?: string;
  /** Rendered on top of the picture. */
  children?: ReactNode;
}

const FRAME = 4;

/** Thumbnail of a screen's content in a gray frame. It has the picture's own ratio, so that its corners are round. */
export function FramedPicture({
  uri,
  thumbnailUri,
  cacheKey,
  room,
  onSizeKnown,
  faded = false,
  testID,
  className,
  children,
}: FramedPictureProps) {
  const [shape, setShape] = useState(room);
  return (
    <Box
      className={cn('items-center justify-center rounded-xl', uri ? 'bg-gray-300' : 'bg-base-bg', className)}
      style={{ width: room.width + 2 * FRAME, height: room.height + 2 * FRAME }}
    >
      <OptimizedImage
        testID={testID}
        uri={uri}
        thumbnailUri={thumbnailUri}
        cacheKey={cacheKey}
        contentFit="contain"
        showRetry={false}
        style={[fitInto(room, shape), { borderRadius: 6, opacity: faded ? 0.3 : 1 }]}
        onLoad={({ source: { width, height } }) => {
          if (!width || !height) return;
          const size = { width, height };
          setShape((last) => (hasSameAspectRatio(last, size) ? last : size));
          onSizeKnown?.(size);
        }}
      />
      {children}
    </Box>
  );
}
