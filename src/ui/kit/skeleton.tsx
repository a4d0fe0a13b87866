import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import { cn } from './tv';

type SkeletonProps = ComponentProps<typeof View> & {
  /** When true, the children are rendered instead of the placeholder. */
  isLoaded?: boolean;
  /** Class for the color of the placeholder. */
  startColor?: string;
  speed?: number;
  variant?: 'sharp' | 'circular' | 'rounded';
  children?: ReactNode;
};

const shapes = { sharp: 'rounded-none', circular: 'rounded-full', rounded: 'rounded-md' } as const;

export function Skeleton({
  isLoaded = false,
  startColor = 'bg-gray-200',
  speed = 2,
  variant,
  className,
  style,
  children,
  ...props
}: SkeletonProps) {
  if (isLoaded) return children;
  const stepTime = 6000 / speed / 2;
  return (
    <Animated.View
      {...props}
      className={cn('h-full w-full', variant && shapes[variant], startColor, className)}
      style={[
        style,
        {
          animationName: pulse,
          animationDuration: 3 * stepTime,
          animationIterationCount: 'infinite',
          animationTimingFunction: cubicBezier(0.4, 0, 0.6, 1),
        },
      ]}
    />
  );
}

/** Three phases of equal length: constant, fading out, fading in. */
const pulse = {
  '0%': { opacity: 1 },
  '33.333%': { opacity: 1 },
  '66.667%': { opacity: 0.75 },
  '100%': { opacity: 1 },
};

const lineGaps = { 1: 'gap-1', 2: 'gap-2', 3: 'gap-3', 4: 'gap-4' } as const;

type SkeletonTextProps = Omit<SkeletonProps, 'variant'> & { _lines?: number; gap?: keyof typeof lineGaps };

export function SkeletonText({
  _lines,
  gap = 2,
  isLoaded = false,
  startColor = 'bg-background-200',
  className,
  children,
  ...props
}: SkeletonTextProps) {
  if (isLoaded) return children;
  const line = { ...props, startColor, className: cn('h-3 rounded-sm', className) };
  if (!_lines) return <Skeleton {...line} />;
  return (
    <View className={lineGaps[gap]}>
      {Array.from({ length: _lines }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines are identical and never reordered.
        <Skeleton key={index} {...line} />
      ))}
    </View>
  );
}
