import { ClearButton } from '../form/clear-button';
import { FeatherIcon } from '../icons/feather-icon';
import { Input, InputField } from '../kit/input';
import { cn } from '../kit/tv';
import { useIsInModal } from '../modal/modal-context';

interface ListSearchInputProps {
  value: string;
  onChange: (value: string) => void;
  placeholder?: string;
  maxLength?: number;
  disabled?: boolean;
  testID?: string;
  clearButtonTestID?: string;
}

export const ListSearchInput = ({
  value,
  onChange,
  placeholder,
  maxLength,
  disabled = false,
  testID,
  clearButtonTestID,
}: ListSearchInputProps) => (
  <Input
    size="md"
    isDisabled={disabled}
    className={cn('px-3', !useIsInModal() && 'border-background-500 bg-background-500')}
  >
    <FeatherIcon name="search" size="lg" action="secondary" />
    <InputField
      testID={testID}
      role="searchbox"
      aria-label={placeholder}
      className="text-[17px]"
      value={value}
      placeholder={placeholder}
      maxLength={maxLength}
      editable={!disabled}
      autoCorrect={false}
      returnKeyType="search"
      onChangeText={onChange}
    />
    <ClearButton
      visible={value !== ''}
      disabled={disabled}
      testID={clearButtonTestID}
      onPress={() => onChange('')}
    />
  </Input>
);
