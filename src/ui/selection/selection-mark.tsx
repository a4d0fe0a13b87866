import { MyIcon } from '../icons/my-icon';

/** Doesn't handle presses: the row around it does. */
export const SelectionMark = ({ selected }: { selected: boolean }) => (
  <MyIcon name={selected ? 'checkbox-f' : 'square'} action={selected ? 'success' : 'disabled'} />
);
