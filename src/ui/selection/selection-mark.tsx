import { MyIcon } from '../icons/my-icon';

/** Shows in a row whether it is selected; the row itself takes the press. */
export const SelectionMark = ({ selected }: { selected: boolean }) => (
  <MyIcon name={selected ? 'checkbox-f' : 'square'} action={selected ? 'success' : 'disabled'} />
);
