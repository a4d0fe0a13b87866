import type { TextInputProps } from 'react-native';
import {
  CodeField,
  Cursor,
  useBlurOnFulfill,
  useClearByFocusCell,
} from 'react-native-confirmation-code-field';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { tv } from '../kit/tv';
import { useIsInModal } from '../modal/modal-context';

interface CodeEntryProps
  extends Pick<TextInputProps, 'autoFocus' | 'testID' | 'onFocus' | 'onBlur' | 'onSubmitEditing'> {
  label: string;
  value: string;
  length: number;
  isInvalid: boolean;
  onChange: (value: string) => void;
  /** Removes characters that can't be part of a code, such as the spaces and dashes of a pasted one. */
  clean?: (text: string) => string;
  cellClassName?: string;
}

const cellStyle = tv({
  base: 'items-center justify-center border',
  variants: {
    isOnPage: {
      true: 'aspect-square max-w-16 flex-1 rounded-xl border-outline-200 bg-background-500',
      false: 'size-10 rounded-lg border-base-bg bg-base-bg',
    },
    isFocused: { true: 'border-primary-normal' },
    isInvalid: { true: 'border-error-normal' },
  },
  compoundVariants: [
    { isOnPage: true, isFocused: true, class: 'border-primary-700 bg-background-400' },
    { isOnPage: false, isFocused: true, class: 'bg-transparent' },
  ],
});

const symbolStyle = tv({
  variants: {
    isOnPage: { true: 'font-semibold tabular-nums' },
    // Same color as the cursor of the other text fields.
    isCursor: { true: 'font-normal text-[#ADE17C]' },
  },
});

/**
 * Text field with one cell per character. A tap on a cell deletes the text from there on. The field blurs when all
 * cells are filled.
 */
export function CodeEntry({
  label,
  value,
  length,
  isInvalid,
  onChange,
  clean = (text) => text,
  cellClassName,
  ...input
}: CodeEntryProps) {
  const field = useBlurOnFulfill({ value, cellCount: length });
  const [tapProps, getCellLayout] = useClearByFocusCell({ value, setValue: onChange });
  const isOnPage = !useIsInModal();
  return (
    <CodeField
      ref={field}
      {...tapProps}
      autoFocus
      keyboardType="visible-password"
      autoCapitalize="none"
      autoCorrect={false}
      aria-label={label}
      {...input}
      value={value}
      // By default, the field would shorten a pasted text before `clean` is called.
      maxLength={undefined}
      onChangeText={(text) => onChange(clean(text).slice(0, length))}
      cellCount={length}
      rootStyle={{ gap: isOnPage ? 8 : 14, marginTop: isOnPage ? 0 : 8, justifyContent: 'center' }}
      renderCell={({ index, symbol, isFocused }) => (
        <Box
          key={index}
          aria-hidden
          onLayout={getCellLayout(index)}
          className={cellStyle({ isOnPage, isFocused, isInvalid, class: cellClassName })}
        >
          <Text size={isOnPage ? '2xl' : 'lg'} className={symbolStyle({ isOnPage, isCursor: symbol === '' })}>
            {symbol || (isFocused ? <Cursor /> : null)}
          </Text>
        </Box>
      )}
    />
  );
}
