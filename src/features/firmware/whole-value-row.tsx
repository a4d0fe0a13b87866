import { Text } from '@/ui/kit/text';
import { ListItem } from '@/ui/list/list-item';

interface WholeValueRowProps {
  label: string;
  /** On a narrow phone it takes more than one line: its end counts, and its label needs room, too. */
  value: string;
  border?: boolean;
}

export const WholeValueRow = ({ label, value, border }: WholeValueRowProps) => (
  <ListItem border={border} dynamicWidth="right" rightMaxWidth={65} label={label}>
    <Text size="md" className="text-right text-typography-secondary tabular-nums">
      {value}
    </Text>
  </ListItem>
);
