import type { ComponentProps } from 'react';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

interface ListProps extends ComponentProps<typeof Box> {
  title?: string;
  titleClassName?: string;
  containerClassName?: string;
}

/** A card of rows with a title above it. */
export const List = ({ title, titleClassName, containerClassName, className, ...props }: ListProps) => (
  <Box className={containerClassName}>
    {title ? (
      <Text size="sm" className={cn('mb-2 font-medium text-typography-auxiliary', titleClassName)}>
        {title}
      </Text>
    ) : null}
    {/* No padding on the right, so that the separators reach the edge of the card. */}
    <Box
      {...props}
      className={cn(
        'overflow-hidden rounded-2xl border border-outline-100 bg-background-500 pl-[15px]',
        className,
      )}
    />
  </Box>
);
