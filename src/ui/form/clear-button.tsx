import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/use-translation';
import { useHaptic } from '../feedback/use-haptic';
import type { IconAction } from '../icons/create-vector-icon';
import { MyIcon } from '../icons/my-icon';
import { InputSlot } from '../kit/input';

interface ClearButtonProps {
  visible: boolean;
  action?: IconAction;
  disabled?: boolean;
  testID?: string;
  onPress: () => void;
}

// On mouse down, a browser moves the focus away from the field. A button that is only shown while the field has focus
// would disappear before the click.
const keepFocus = { onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault() };

export function ClearButton({ visible, action = 'secondary', disabled, testID, onPress }: ClearButtonProps) {
  const { t } = useTranslation();
  const { buttonPress } = useHaptic();
  if (!visible) return null;
  return (
    <Animated.View entering={FadeIn.duration(150)} exiting={FadeOut.duration(150)} className="ml-2 h-full">
      <InputSlot
        {...keepFocus}
        testID={testID}
        aria-label={t('common.buttons.clear')}
        hitSlop={12}
        disabled={disabled}
        className="h-full"
        onPressIn={buttonPress}
        onPress={onPress}
      >
        <MyIcon name="close-circle-f" size="lg" action={action} />
      </InputSlot>
    </Animated.View>
  );
}
