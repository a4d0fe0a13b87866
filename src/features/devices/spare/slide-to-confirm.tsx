import { useWindowDimensions } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';
import { Box } from '@/ui/kit/box';
import { Heading } from '@/ui/kit/heading';
import { SlideArrows } from './slide-arrows';

interface SlideToConfirmProps {
  icon: MyIconName;
  description: string;
  onConfirm: () => void;
}

/** Part of the sheet's width that the knob can't cover: the edges, the track's padding and the knob's own width. */
const NOT_TRAVELLED = 10 + 32 + 32 + 48;
const MAX_SHEET_WIDTH = 510;
const CONFIRMING_SHARE = 0.9;

/** The user confirms by dragging a knob to the end, which prevents accidental confirmations. */
export function SlideToConfirm({ icon, description, onConfirm }: SlideToConfirmProps) {
  const { width } = useWindowDimensions();
  const maxOffset = Math.min(width, MAX_SHEET_WIDTH) - NOT_TRAVELLED;
  const offset = useSharedValue(0);
  const knobStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  const gesture = usePanGesture({
    testID: 'slide-to-confirm',
    onUpdate: ({ translationX }) => {
      'worklet';
      offset.set(Math.min(maxOffset, Math.max(0, translationX)));
    },
    onDeactivate: () => {
      'worklet';
      const isConfirmed = offset.get() > maxOffset * CONFIRMING_SHARE;
      if (isConfirmed) scheduleOnRN(onConfirm);
      offset.set(withSpring(isConfirmed ? maxOffset : 0));
    },
  });
  return (
    <Box className="gap-11 pt-4">
      <Heading size="h4" className="text-center">
        {description}
      </Heading>
      <Box className="flex-row items-center justify-between rounded-2xl bg-base-bg p-4">
        <GestureDetector gesture={gesture}>
          <Animated.View
            accessible
            accessibilityRole="button"
            accessibilityLabel={description}
            accessibilityActions={[{ name: 'activate' }]}
            onAccessibilityAction={onConfirm}
            className="z-10 size-12 items-center justify-center rounded-xl bg-primary-600"
            style={knobStyle}
          >
            <MyIcon name={icon} size="lg" action="white" />
          </Animated.View>
        </GestureDetector>
        <SlideArrows offset={offset} />
        <Box className="size-12 items-center justify-center rounded-xl bg-background-500">
          <MyIcon name={icon} size="lg" action="disabled" />
        </Box>
      </Box>
    </Box>
  );
}
