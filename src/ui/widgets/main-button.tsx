import { HapticButton } from '../feedback/haptic-button';
import { MyIcon } from '../icons/my-icon';
import type { MyIconName } from '../icons/my-icon-glyphs';
import { ButtonSpinner, ButtonText } from '../kit/button';
import { cn } from '../kit/tv';

interface MainButtonProps {
  label: string;
  icon?: MyIconName;
  /** Shows a spinner and ignores presses. */
  isBusy?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
  className?: string;
}

/** Main action of a page, at its bottom. */
export const MainButton = ({
  label,
  icon,
  isBusy = false,
  isDisabled = false,
  onPress,
  className,
}: MainButtonProps) => (
  <HapticButton
    size="lg"
    isDisabled={isDisabled || isBusy}
    aria-busy={isBusy}
    className={cn('min-h-[52px] py-0.5', className)}
    onPress={onPress}
  >
    {isBusy && <ButtonSpinner />}
    {icon && <MyIcon name={icon} size="md" action="white" />}
    <ButtonText className="shrink text-center">{label}</ButtonText>
  </HapticButton>
);
