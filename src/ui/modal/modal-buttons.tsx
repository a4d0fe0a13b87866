import { HapticButton } from '../feedback/haptic-button';
import { ButtonSpinner, ButtonText } from '../kit/button';
import { type ButtonAction, getButtonFlex } from '../kit/button-style';
import { cn } from '../kit/tv';

export interface ModalButtonSpec {
  text: string;
  onPress?: () => void;
  action?: ButtonAction;
  disabled?: boolean;
  loading?: boolean;
  testID?: string;
  className?: string;
}

export const ModalButtons = ({ buttons = [] }: { buttons?: readonly ModalButtonSpec[] }) =>
  buttons.map(({ text, loading, disabled, action, testID, className, onPress }) => (
    <HapticButton
      key={text}
      size="lg"
      action={action}
      testID={testID}
      isDisabled={disabled === true || loading === true}
      aria-busy={loading === true}
      className={cn('min-h-12 px-2 py-1', className)}
      style={getButtonFlex(text)}
      onPress={onPress && (() => onPress())}
    >
      {loading === true && <ButtonSpinner color="#fff" />}
      <ButtonText size="lg" numberOfLines={2} className="shrink text-center">
        {text}
      </ButtonText>
    </HapticButton>
  ));
