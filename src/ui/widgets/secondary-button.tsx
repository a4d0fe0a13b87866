import { HapticButton } from '../feedback/haptic-button';
import { ButtonText } from '../kit/button';

interface SecondaryButtonProps {
  label: string;
  isDisabled?: boolean;
  onPress: () => void;
}

/** Secondary action, to the left of the main button. */
export const SecondaryButton = ({ label, isDisabled = false, onPress }: SecondaryButtonProps) => (
  <HapticButton
    size="lg"
    variant="outline"
    action="default"
    isDisabled={isDisabled}
    className="min-h-[52px] flex-1 px-2 py-0.5"
    onPress={onPress}
  >
    <ButtonText className="shrink text-center">{label}</ButtonText>
  </HapticButton>
);
