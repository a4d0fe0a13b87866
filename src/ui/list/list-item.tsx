import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { HapticPressable } from '../feedback/haptic-pressable';
import type { IconAction } from '../icons/create-vector-icon';
import { MyIcon } from '../icons/my-icon';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';
import { type ListItemWidths, listItemWidthClasses } from './list-item-widths';

interface ListItemProps
  extends Omit<ComponentProps<typeof HapticPressable>, 'children' | 'disabled'>,
    ListItemWidths {
  label?: string;
  description?: string;
  icon?: ReactNode;
  /** What stands on the right; a text is cut to one line. */
  children?: ReactNode;
  /** What a press on the row does, drawn behind a text. */
  sign?: ReactNode;
  arrow?: boolean;
  arrowAction?: IconAction;
  /** A line under the row. */
  border?: boolean;
  /** Changes only the look: whoever disables a row leaves out `onPress`. */
  disabled?: boolean;
  labelClassName?: string;
  contentContainerClassName?: string;
}

/** From here on a label and its value no longer have the room to stand side by side. */
const LARGE_TEXT = 1.3;

/** One row of a `List`. */
export function ListItem({
  label,
  description,
  icon,
  children,
  sign,
  arrow = false,
  arrowAction = 'auxiliary',
  border = false,
  disabled = false,
  dynamicWidth,
  leftMaxWidth,
  rightMaxWidth,
  className,
  labelClassName,
  contentContainerClassName,
  onPress,
  ...props
}: ListItemProps) {
  const isText = typeof children === 'string' || typeof children === 'number';
  const { fontScale } = useWindowDimensions();
  const isBelow = isText && fontScale > LARGE_TEXT;
  const widths = listItemWidthClasses(isBelow ? {} : { dynamicWidth, leftMaxWidth, rightMaxWidth });
  return (
    <HapticPressable
      accessible={onPress != null}
      accessibilityRole={onPress ? 'button' : 'none'}
      tabIndex={onPress ? 0 : -1}
      {...props}
      onPress={onPress}
      className={cn(
        'min-h-14 flex-row items-center justify-between gap-3 py-4 pr-4 web:-outline-offset-2',
        onPress != null && 'active:opacity-70',
        disabled && 'opacity-60',
        className,
      )}
    >
      <Box className={cn('flex-row items-center gap-3', widths.left)}>
        {icon}
        <Box className="shrink">
          <Text className={labelClassName}>{label}</Text>
          {description ? (
            <Text size="md" className="text-typography-auxiliary">
              {description}
            </Text>
          ) : null}
          {isBelow && <Text className="text-typography-secondary tabular-nums">{children}</Text>}
        </Box>
      </Box>
      <Box className={cn('flex-row items-center justify-end gap-3', widths.right, contentContainerClassName)}>
        {isText && !isBelow && (
          <Text numberOfLines={1} className="shrink text-right text-typography-secondary tabular-nums">
            {children}
          </Text>
        )}
        {!isText && children}
        {sign}
        {arrow && <MyIcon name="chevron-right" size="xl" action={arrowAction} className="shrink-0" />}
      </Box>
      {border && (
        <Box
          className="absolute right-0 bottom-0 left-0 bg-border-base"
          style={{ height: StyleSheet.hairlineWidth }}
        />
      )}
    </HapticPressable>
  );
}
