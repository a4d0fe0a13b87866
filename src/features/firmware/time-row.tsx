import { Text } from '@/ui/kit/text';
import { ListItem } from '@/ui/list/list-item';

interface TimeRowProps {
  label: string;
  /** To the second: on a narrow phone it takes two lines, and leaves its label room. */
  time: string;
  border?: boolean;
}

export const TimeRow = ({ label, time, border }: TimeRowProps) => (
  <ListItem border={border} dynamicWidth="right" rightMaxWidth={65} label={label}>
    <Text size="md" className="text-right text-typography-secondary tabular-nums">
      {time}
    </Text>
  </ListItem>
);
