import { type ComponentProps, type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { Text } from './text';
import { useThemeColors } from './theme';
import { cn } from './tv';

type Placement = 'top' | 'bottom' | 'left' | 'right';

type BubbleTipProps = Omit<ComponentProps<typeof Animated.View>, 'ref'> & {
  ref?: ComponentProps<typeof View>['ref'];
  visible?: boolean;
  message: string;
  placement?: Placement;
  offset?: { x?: number; y?: number };
  /** Distance of the arrow from the left edge of the bubble, or from its top edge with `placement` left or right. */
  arrowOffset?: number;
  autoHide?: boolean;
  duration?: number;
  /** Called after `duration` when `autoHide` is set. The owner then has to set `visible` to false. */
  onHide?: () => void;
  fadeDuration?: number;
  children?: ReactNode;
  wrapperClassName?: string;
  className?: string;
  bubbleClassName?: string;
  textClassName?: string;
};

// With a width of its own, the bubble can be wider than its anchor, which is often a small control.
const containerClasses: Record<Placement, string> = {
  top: 'bottom-full left-0 mb-1 w-72 flex-col',
  bottom: 'top-full left-0 mt-1 w-72 flex-col-reverse',
  left: 'right-full top-0 mr-1 w-72 flex-row justify-end',
  right: 'left-full top-0 ml-1 w-72 flex-row-reverse justify-end',
};

/** Shows a speech bubble that points at its children. */
export function BubbleTip({
  ref,
  visible = false,
  message,
  placement = 'top',
  offset,
  arrowOffset = 16,
  autoHide = false,
  duration = 3000,
  onHide,
  fadeDuration = 300,
  children,
  wrapperClassName,
  className,
  bubbleClassName,
  textClassName,
  style,
  ...props
}: BubbleTipProps) {
  useEffect(() => {
    if (!visible || !autoHide || !onHide) return;
    const timer = setTimeout(onHide, duration);
    return () => clearTimeout(timer);
  }, [visible, autoHide, duration, onHide]);

  const shift = { transform: [{ translateX: offset?.x ?? 0 }, { translateY: offset?.y ?? 0 }] };
  return (
    <View ref={ref} className={cn('relative', wrapperClassName)}>
      {children}
      {visible && (
        <Animated.View
          role="alert"
          pointerEvents="none"
          {...props}
          entering={FadeIn.duration(fadeDuration)}
          exiting={FadeOut.duration(fadeDuration)}
          className={cn('absolute z-50 items-start', containerClasses[placement], className)}
          style={[shift, style]}
        >
          <View className={cn('rounded-lg bg-constant-base px-3 py-2', bubbleClassName)}>
            <Text size="md" className={cn('text-typography-white', textClassName)}>
              {message}
            </Text>
          </View>
          <Arrow placement={placement} offset={arrowOffset} />
        </Animated.View>
      )}
    </View>
  );
}

const base = 6;
const depth = 6;

/** A triangle made of borders: the one next to the bubble is colored, its neighbors are transparent. */
function Arrow({ placement, offset }: { placement: Placement; offset: number }) {
  const color = useThemeColors().other.black2;
  const upright = placement === 'top' || placement === 'bottom';
  const place = upright ? { marginLeft: offset } : { marginTop: offset };
  const sides = upright
    ? { borderLeftWidth: base, borderRightWidth: base }
    : { borderTopWidth: base, borderBottomWidth: base };
  const point = {
    top: { borderTopWidth: depth, borderTopColor: color },
    bottom: { borderBottomWidth: depth, borderBottomColor: color },
    left: { borderLeftWidth: depth, borderLeftColor: color },
    right: { borderRightWidth: depth, borderRightColor: color },
  }[placement];
  return <View style={[{ width: 0, height: 0, borderColor: 'transparent' }, sides, point, place]} />;
}
