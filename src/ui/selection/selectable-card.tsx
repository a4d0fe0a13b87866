import type { ComponentProps, ReactNode } from 'react';
import { HapticPressable } from '../feedback/haptic-pressable';
import { cn } from '../kit/tv';
import { SelectionMark } from './selection-mark';

interface SelectableCardProps extends ComponentProps<typeof HapticPressable> {
  /** True while the user selects rows: the card then acts as a checkbox. */
  selectable: boolean;
  selected: boolean;
  children: ReactNode;
}

export const SelectableCard = ({
  selectable,
  selected,
  className,
  children,
  ...props
}: SelectableCardProps) => (
  <HapticPressable
    accessibilityRole={selectable ? 'checkbox' : 'button'}
    aria-checked={selectable ? selected : undefined}
    {...props}
    className={cn(
      'flex-row items-center gap-3 rounded-2xl border px-[15px]',
      selected
        ? 'border-primary-600 bg-primary-100'
        : 'border-outline-100 bg-background-500 active:bg-base-hover',
      className,
    )}
  >
    {selectable && <SelectionMark selected={selected} />}
    {children}
  </HapticPressable>
);
