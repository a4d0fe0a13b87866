import { memo, type ReactNode } from 'react';
import { MyIcon } from '../icons/my-icon';
import { Box } from '../kit/box';

type ImageEmptyPlaceholderProps = {
  /** True renders the default icon, false renders nothing. */
  content?: ReactNode;
  /** Replaces the default layout classes. */
  className?: string;
};

export const ImageEmptyPlaceholder = memo(function ImageEmptyPlaceholder({
  content = true,
  className = 'h-full w-full items-center justify-center',
}: ImageEmptyPlaceholderProps) {
  if (content !== true) return content || null;
  return (
    <Box className={className}>
      <MyIcon name="photo" size="lg" action="auxiliary" />
    </Box>
  );
});
