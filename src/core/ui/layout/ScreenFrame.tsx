import { useRoute } from '@react-navigation/core';
import type { ReactNode } from 'react';
import { launchScreen } from '@/core/platform/launchScreen';
import { ErrorBoundary } from '../errors/ErrorBoundary';
import { FailedScreen } from '../errors/FailedScreen';
import { ScreenFocus } from '../focus/ScreenFocus';

const renderFailedScreen = (retry: () => void) => <FailedScreen onRetry={retry} />;

/** What the navigators put around every screen and tab: an error boundary, and the handling of the keyboard focus. */
export function ScreenFrame({ children }: { children: ReactNode }) {
  const { name, params } = useRoute();
  return (
    <ScreenFocus>
      {/* If the first screen fails, the launch screen would go on covering the fallback. */}
      <ErrorBoundary where={name} resetKey={params} fallback={renderFailedScreen} onError={() => launchScreen.hide()}>
        {children}
      </ErrorBoundary>
    </ScreenFocus>
  );
}
