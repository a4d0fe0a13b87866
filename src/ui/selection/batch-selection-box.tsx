import { FeatherIcon } from '../icons/feather-icon';
import { Box } from '../kit/box';
import { cn } from '../kit/tv';

interface BatchSelectionBoxProps {
  checked: boolean;
  indeterminate?: boolean;
}

/** Doesn't handle presses: the row around it does. */
export function BatchSelectionBox({ checked, indeterminate = false }: BatchSelectionBoxProps) {
  const isFilled = checked || indeterminate;
  return (
    <Box
      className={cn(
        'size-[22px] items-center justify-center rounded-[4px] border-2',
        isFilled ? 'border-primary-600 bg-primary-600' : 'border-outline-300',
      )}
    >
      {isFilled && <FeatherIcon name={indeterminate ? 'minus' : 'check'} size="md" action="white" />}
    </Box>
  );
}
