import {
  CodeField,
  Cursor,
  useBlurOnFulfill,
  useClearByFocusCell,
} from 'react-native-confirmation-code-field';
import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';

interface CodeEntryProps {
  label: string;
  value: string;
  length: number;
  isInvalid: boolean;
  onChange: (value: string) => void;
  onFocus: () => void;
  /** Called when the entry has left the focus with all cells filled, as it does after the last one. */
  onComplete: () => void;
}

/** A short code, one cell per character. A tap on a cell takes the entry back to it. */
export function CodeEntry({
  label,
  value,
  length,
  isInvalid,
  onChange,
  onFocus,
  onComplete,
}: CodeEntryProps) {
  const field = useBlurOnFulfill({ value, cellCount: length });
  const [tapProps, getCellLayout] = useClearByFocusCell({ value, setValue: onChange });
  return (
    <CodeField
      ref={field}
      {...tapProps}
      autoFocus
      value={value}
      onChangeText={onChange}
      cellCount={length}
      keyboardType="visible-password"
      autoCapitalize="none"
      autoCorrect={false}
      testID="password-input"
      aria-label={label}
      rootStyle={{ marginTop: 8, gap: 14, justifyContent: 'center' }}
      onFocus={onFocus}
      onBlur={() => value.length >= length && onComplete()}
      renderCell={({ index, symbol, isFocused }) => (
        <Box
          key={index}
          onLayout={getCellLayout(index)}
          className={cn(
            'size-10 items-center justify-center rounded-lg border border-base-bg bg-base-bg',
            isFocused && 'border-primary-normal bg-transparent',
            isInvalid && 'border-error-normal',
          )}
        >
          <Text size="lg">{symbol || (isFocused ? <Cursor /> : null)}</Text>
        </Box>
      )}
    />
  );
}
