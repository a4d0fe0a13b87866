import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Logger } from '@/core/log/logger';
import { crashReporter } from './crash-reporter';
import { ErrorFallback } from './error-fallback';

export interface ErrorBoundaryProps {
  children?: ReactNode;
  /** Replaces the default error page. */
  fallback?: ReactNode;
  /** Called after the error was reported. */
  onError?: (error: Error, info: ErrorInfo) => void;
  /** When this value changes, the children are rendered again. */
  resetKey?: unknown;
  /** Called when the user presses "Retry". By default, the children are rendered again. */
  retry?: () => unknown;
  /** An error that was caught elsewhere, for example by the router. It is shown, but not reported. */
  error?: Error;
}

interface ErrorBoundaryState {
  hasError: boolean;
  error?: Error;
}

const NO_ERROR: ErrorBoundaryState = { hasError: false, error: undefined };

const log = Logger.extend('ErrorBoundary');

/** Replaces a screen that fails to render with an error page. Route files can export it as their own. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state = NO_ERROR;

  static getDerivedStateFromError(error: Error): ErrorBoundaryState {
    return { hasError: true, error };
  }

  override componentDidCatch(error: Error, info: ErrorInfo): void {
    const { componentStack } = info;
    const eventId = crashReporter.captureException(error, { source: 'ErrorBoundary', componentStack });
    log.error('caught error', { eventId, error, componentStack });
    this.props.onError?.(error, info);
  }

  override componentDidUpdate(previous: ErrorBoundaryProps): void {
    if (this.state.hasError && previous.resetKey !== this.props.resetKey) this.setState(NO_ERROR);
  }

  private readonly resetError = () => {
    const { retry } = this.props;
    if (retry) retry();
    else this.setState(NO_ERROR);
  };

  override render(): ReactNode {
    const { children, fallback, error = this.state.error } = this.props;
    if (!this.props.error && !this.state.hasError) return children;
    return fallback ?? <ErrorFallback error={error} onRetry={this.resetError} />;
  }
}
