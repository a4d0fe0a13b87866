import type { ComponentProps } from 'react';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

interface ListProps extends ComponentProps<typeof Box> {
  title?: string;
  titleClassName?: string;
  containerClassName?: string;
}

/** A card of rows under a caption. */
export const List = ({ title, titleClassName, containerClassName, className, ...props }: ListProps) => (
  <Box className={containerClassName}>
    {title ? (
      <Text size="sm" className={cn('mb-2 font-medium text-typography-auxiliary', titleClassName)}>
        {title}
      </Text>
    ) : null}
    {/* Rows run to the right edge, so that their separators do too. */}
    <Box
      {...props}
      className={cn(
        'overflow-hidden rounded-2xl border border-outline-100 bg-background-500 pl-[15px]',
        className,
      )}
    />
  </Box>
);
