import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import { cn } from './tv';

type SkeletonProps = ComponentProps<typeof View> & {
  /** True draws the children in place of the block. */
  isLoaded?: boolean;
  /** The block's colour as a class. */
  startColor?: string;
  speed?: number;
  variant?: 'sharp' | 'circular' | 'rounded';
  children?: ReactNode;
};

const shapes = { sharp: 'rounded-none', circular: 'rounded-full', rounded: 'rounded-md' } as const;

/** A block that pulses where content will be. */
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
      aria-hidden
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

/** Three steps of equal length: it holds, falls and rises again. */
const pulse = {
  '0%': { opacity: 1 },
  '33.333%': { opacity: 1 },
  '66.667%': { opacity: 0.75 },
  '100%': { opacity: 1 },
};

const lineGaps = { 1: 'gap-1', 2: 'gap-2', 3: 'gap-3', 4: 'gap-4' } as const;

type SkeletonTextProps = Omit<SkeletonProps, 'variant'> & { _lines?: number; gap?: keyof typeof lineGaps };

/** Blocks in the shape of lines of text. */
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
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines are alike and never change places.
        <Skeleton key={index} {...line} />
      ))}
    </View>
  );
}
