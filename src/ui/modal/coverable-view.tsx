import { type ComponentProps, type ComponentRef, type RefObject, useLayoutEffect } from 'react';
import { View } from 'react-native';

export type ViewRef = RefObject<ComponentRef<typeof View> | null>;

interface CoverableViewProps extends Omit<ComponentProps<typeof View>, 'ref'> {
  view: ViewRef;
  covered: boolean;
}

/** A view that keyboard focus and screen readers skip while `covered`. */
export function CoverableView({ view, covered, ...props }: CoverableViewProps) {
  useLayoutEffect(() => {
    // React Native has no prop for the browser's `inert` attribute.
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
