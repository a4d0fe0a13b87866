import { HapticButton } from '../feedback/haptic-button';
import { MyIcon } from '../icons/my-icon';
import type { MyIconName } from '../icons/my-icon-glyphs';
import { ButtonSpinner, ButtonText } from '../kit/button';
import { cn } from '../kit/tv';

interface MainButtonProps {
  label: string;
  icon?: MyIconName;
  /** The button's work is under way: it turns a spinner and takes no press. */
  isBusy?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
  className?: string;
}

/** What a page is for, at its foot. */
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
    className={cn('h-[52px]', className)}
    onPress={onPress}
  >
    {isBusy && <ButtonSpinner />}
    {icon && <MyIcon name={icon} size="md" action="white" />}
    <ButtonText className="shrink text-center">{label}</ButtonText>
  </HapticButton>
);
