import { ListItem } from '@/ui/list/list-item';

interface WholeValueRowProps {
  label: string;
  /** Takes several lines on a narrow phone instead of being shortened, because its end matters as well. */
  value: string;
  border?: boolean;
}

export const WholeValueRow = ({ label, value, border }: WholeValueRowProps) => (
  <ListItem wholeValue border={border} dynamicWidth="left" label={label}>
    {value}
  </ListItem>
);
