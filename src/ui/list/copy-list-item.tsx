import type { ComponentProps } from 'react';
import { useCopyText } from '../feedback/use-copy-text';
import { MyIcon } from '../icons/my-icon';
import { ListItem } from './list-item';

interface CopyListItemProps extends Omit<ComponentProps<typeof ListItem>, 'children' | 'sign' | 'onPress'> {
  value: string;
  /** What to say when it can't be copied. */
  describeFailure?: (error?: unknown) => string;
}

/** A row whose value is copied by a press. */
export function CopyListItem({ value, describeFailure, ...props }: CopyListItemProps) {
  const copyText = useCopyText();
  return (
    <ListItem
      {...props}
      sign={<MyIcon name="copy" size="md" action="auxiliary" />}
      onPress={() => void copyText(value, describeFailure)}
    >
      {value}
    </ListItem>
  );
}
