import { Component, type ReactNode } from 'react';
import { crashReports } from '@/core/platform/crashReports';

interface ErrorBoundaryProps {
  /** Names the place in the crash report. Never a person's data. */
  where: string;
  /** Rendered in place of the children after an error. Without it, nothing is. */
  fallback?: (retry: () => void) => ReactNode;
  /** When this changes, failed children are rendered again. Unlike `key`, it doesn't remount healthy ones. */
  resetKey?: unknown;
  onError?: () => void;
  children?: ReactNode;
}

interface ErrorBoundaryState {
  hasFailed: boolean;
  resetKey: unknown;
}

/** Keeps a render error from unmounting anything but its children, and reports it. Needs no provider. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state = { hasFailed: false, resetKey: this.props.resetKey };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  static getDerivedStateFromProps = ({ resetKey }: ErrorBoundaryProps, state: ErrorBoundaryState) =>
    Object.is(resetKey, state.resetKey) ? null : { hasFailed: false, resetKey };

  override componentDidCatch(error: unknown) {
    crashReports.report(error, this.props.where);
    this.props.onError?.();
  }

  private readonly retry = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? this.props.fallback?.(this.retry) : this.props.children;
  }
}
