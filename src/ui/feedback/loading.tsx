import Animated, { FadeIn } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/use-translation';
import type { IconAction, IconSize } from '../icons/create-vector-icon';
import { MyIcon } from '../icons/my-icon';
import { cn } from '../kit/tv';

type LoadingProps = {
  /** Accessible name. */
  label?: string;
  /** Milliseconds per full turn. */
  duration?: number;
  action?: IconAction;
  size?: IconSize | number;
  containerClassName?: string;
  className?: string;
};

const turn = { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } };

export function Loading({
  label,
  duration = 1000,
  action = 'primary',
  size = 'lg',
  containerClassName,
  className,
}: LoadingProps) {
  const { t } = useTranslation();
  return (
    <Animated.View entering={FadeIn}>
      <Animated.View
        role="progressbar"
        aria-label={label ?? t('common.messages.loading')}
        className={cn('items-center justify-center', containerClassName)}
        style={{
          animationName: turn,
          animationDuration: duration,
          animationIterationCount: 'infinite',
          animationTimingFunction: 'linear',
        }}
      >
        <MyIcon name="loading" size={size} action={action} className={className} />
      </Animated.View>
    </Animated.View>
  );
}
