import type { ComponentProps } from 'react';
import { useCopyText } from '../feedback/use-copy-text';
import { MyIcon } from '../icons/my-icon';
import { ListItem } from './list-item';

interface CopyListItemProps extends Omit<ComponentProps<typeof ListItem>, 'children' | 'sign' | 'onPress'> {
  value: string;
  /** Returns the text of the toast when copying fails. */
  describeFailure?: (error?: unknown) => string;
}

/** Copies its value when pressed. */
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
