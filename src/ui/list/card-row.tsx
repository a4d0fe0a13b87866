import type { ReactNode } from 'react';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

export interface CardRowPosition {
  isFirst: boolean;
  isLast: boolean;
}

interface CardRowProps extends CardRowPosition {
  /** Shown above the card. */
  title: string;
  children: ReactNode;
}

/** Adds to each row of a group whether it is the first or the last one of its card. */
export const toCardRows = <Row,>(group: readonly Row[]): (CardRowPosition & { row: Row })[] =>
  group.map((row, index) => ({ row, isFirst: index === 0, isLast: index === group.length - 1 }));

/**
 * Renders one row with its part of the card's frame, so that a long list can render only the visible rows of a card.
 */
export const CardRow = ({ title, isFirst, isLast, children }: CardRowProps) => (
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
