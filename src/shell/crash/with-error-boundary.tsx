import { type ComponentType, useState } from 'react';
import { ErrorBoundary, type ErrorBoundaryProps } from './error-boundary';

interface WithErrorBoundaryOptions extends Pick<ErrorBoundaryProps, 'onError'> {
  FallbackComponent?: ComponentType<{ onRetry: () => void }>;
}

export function withErrorBoundary<Props extends object>(
  Screen: ComponentType<Props>,
  { FallbackComponent, onError }: WithErrorBoundaryOptions = {},
): ComponentType<Props> {
  function Guarded(props: Props) {
    const [resetCount, setResetCount] = useState(0);
    const fallback = FallbackComponent && (
      <FallbackComponent onRetry={() => setResetCount((count) => count + 1)} />
    );
    return (
      <ErrorBoundary resetKey={resetCount} onError={onError} fallback={fallback}>
        <Screen {...props} />
      </ErrorBoundary>
    );
  }
  Guarded.displayName = `withErrorBoundary(${Screen.displayName || Screen.name || 'Component'})`;
  return Guarded;
}
