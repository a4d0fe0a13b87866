import { type ComponentProps, type ComponentRef, type RefObject, useLayoutEffect } from 'react';
import { View } from 'react-native';

export type ViewRef = RefObject<ComponentRef<typeof View> | null>;

interface CoverableViewProps extends Omit<ComponentProps<typeof View>, 'ref'> {
  view: ViewRef;
  covered: boolean;
}

/** A view that keyboard focus and screen readers leave alone while something covers it. */
export function CoverableView({ view, covered, ...props }: CoverableViewProps) {
  useLayoutEffect(() => {
    // The browser's own way; no React Native property leads to it.
    const element: unknown = view.current;
    if (typeof HTMLElement !== 'undefined' && element instanceof HTMLElement) element.inert = covered;
  }, [view, covered]);

  return (
    <View
      {...props}
      ref={view}
      accessibilityElementsHidden={covered}
      importantForAccessibility={covered ? 'no-hide-descendants' : 'auto'}
    />
  );
}
