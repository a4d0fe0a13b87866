import { HapticButton } from '../feedback/haptic-button';
import { HapticPressable } from '../feedback/haptic-pressable';
import { Box } from '../kit/box';
import { ButtonSpinner, ButtonText } from '../kit/button';
import { type ButtonAction, getButtonFlex } from '../kit/button-style';
import { Text } from '../kit/text';
import { cn } from '../kit/tv';
import { BatchSelectionBox } from './batch-selection-box';

interface BatchActionBarProps {
  selectAllChecked: boolean;
  selectAllIndeterminate?: boolean;
  selectAllLabel: string;
  onSelectAllPress: () => void;
  exitLabel: string;
  onExitPress: () => void;
  primaryLabel: string;
  onPrimaryPress: () => void;
  primaryAction?: ButtonAction;
  primaryDisabled?: boolean;
  primaryLoading?: boolean;
  testID?: string;
  selectAllTestID?: string;
  exitButtonTestID?: string;
  primaryButtonTestID?: string;
  className?: string;
  buttonRowClassName?: string;
  exitButtonClassName?: string;
  primaryButtonClassName?: string;
}

/** Actions for the selected rows of a list. */
export function BatchActionBar({
  selectAllChecked,
  selectAllIndeterminate = false,
  primaryAction = 'primary',
  primaryDisabled = false,
  primaryLoading = false,
  ...props
}: BatchActionBarProps) {
  return (
    <Box testID={props.testID} className={cn('w-full gap-3', props.className)}>
      <HapticPressable
        testID={props.selectAllTestID}
        accessibilityRole="checkbox"
        aria-checked={selectAllIndeterminate ? 'mixed' : selectAllChecked}
        className="min-h-11 flex-row items-center gap-3"
        onPress={props.onSelectAllPress}
      >
        <BatchSelectionBox checked={selectAllChecked} indeterminate={selectAllIndeterminate} />
        <Text className="text-base font-medium">{props.selectAllLabel}</Text>
      </HapticPressable>
      <Box className={cn('flex-row gap-[13px]', props.buttonRowClassName)}>
        <HapticButton
          size="lg"
          action="default"
          testID={props.exitButtonTestID}
          className={cn('min-h-12 px-2 py-1', props.exitButtonClassName)}
          style={getButtonFlex(props.exitLabel)}
          onPress={props.onExitPress}
        >
          <ButtonText numberOfLines={2} className="shrink text-center">
            {props.exitLabel}
          </ButtonText>
        </HapticButton>
        <HapticButton
          size="lg"
          action={primaryAction}
          testID={props.primaryButtonTestID}
          isDisabled={primaryDisabled || primaryLoading}
          aria-busy={primaryLoading}
          aria-label={props.primaryLabel}
          className={cn('min-h-12 px-2 py-1', props.primaryButtonClassName)}
          style={getButtonFlex(props.primaryLabel)}
          onPress={props.onPrimaryPress}
        >
          {primaryLoading ? (
            <ButtonSpinner color="#fff" />
          ) : (
            <ButtonText numberOfLines={2} className="shrink text-center">
              {props.primaryLabel}
            </ButtonText>
          )}
        </HapticButton>
      </Box>
    </Box>
  );
}
