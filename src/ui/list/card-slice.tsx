import type { ReactNode } from 'react';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

export interface SlicePlace {
  /** The first and the last row draw the ends of the card. */
  isFirst: boolean;
  isLast: boolean;
}

interface CardSliceProps extends SlicePlace {
  /** Stands above the card. */
  title: string;
  children: ReactNode;
}

/** Cuts a group into rows that know their place in its card. */
export const toSlices = <Row,>(group: readonly Row[]): (SlicePlace & { row: Row })[] =>
  group.map((row, index) => ({ row, isFirst: index === 0, isLast: index === group.length - 1 }));

/** One row's part of a card of many: a long list draws only those in sight. */
export const CardSlice = ({ title, isFirst, isLast, children }: CardSliceProps) => (
  <>
    {isFirst && (
      <Text className="mb-2 text-sm font-semibold text-typography-secondary tabular-nums">{title}</Text>
    )}
    <Box
      className={cn(
        'overflow-hidden border-x border-outline-100 bg-background-500',
        isFirst && 'rounded-t-2xl border-t',
        isLast && 'mb-4 rounded-b-2xl border-b',
      )}
    >
      {children}
      {!isLast && <Box className="ml-[15px] h-px bg-border-base" />}
    </Box>
  </>
);
