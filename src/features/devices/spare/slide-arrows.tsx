import { useEffect } from 'react';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';

const DIM = 0.3;
const SPRING = { damping: 10 };
const STEP_MS = 200;

interface SlideArrowsProps {
  /** Distance of the knob from its start. The arrows are only shown while it is 0. */
  offset: SharedValue<number>;
}

export function SlideArrows({ offset }: SlideArrowsProps) {
  const visibility = useDerivedValue((): number => withTiming(offset.get() > 0 ? 0 : 1));
  return (
    <Box pointerEvents="none" className="flex-row gap-1">
      {[0, 1, 2].map((place) => (
        <SlideArrow key={place} delay={place * STEP_MS} visibility={visibility} />
      ))}
    </Box>
  );
}

function SlideArrow({ delay, visibility }: { delay: number; visibility: Readonly<SharedValue<number>> }) {
  const glow = useSharedValue(DIM);
  useEffect(() => {
    const wave = withSequence(withSpring(1, SPRING), withSpring(DIM, SPRING));
    glow.set(withDelay(delay, withRepeat(wave, -1)));
  }, [glow, delay]);
  const style = useAnimatedStyle(() => ({ opacity: glow.get() * visibility.get() }));
  return (
    <Animated.View style={style}>
      <MyIcon name="chevron-right" size="lg" action="primary" />
    </Animated.View>
  );
}
