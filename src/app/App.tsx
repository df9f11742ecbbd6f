import { Suspense, useEffect } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider as StoreProvider } from 'react-redux';
import { useInitializeAds } from '@/core/ui/ads/useInitializeAds';
import { keepDoubleTapsInPlace } from '@/core/ui/buttons/keepDoubleTapsInPlace';
import { ThemeMode } from '@/core/ui/theme/theme';
import { ThemeProvider } from '@/core/ui/theme/ThemeProvider';
import { AppNavigator } from './AppNavigator';
import { CrashBoundary } from './CrashBoundary';
import { DatabaseGate } from './DatabaseGate';
import { InputRoot } from './InputRoot';
import { start } from './start';
import { startApp } from './startApp';

const store = start();

function RunningApp() {
  useEffect(startApp, []);
  useEffect(keepDoubleTapsInPlace, []);
  useInitializeAds();
  return <AppNavigator />;
}

/** The root: everything that each screen needs around it. */
export const App = () => (
  <CrashBoundary>
    <SafeAreaProvider>
      <Suspense>
        <ThemeProvider mode={ThemeMode.LIGHT}>
          <StoreProvider store={store}>
            <InputRoot>
              <DatabaseGate>
                <RunningApp />
              </DatabaseGate>
            </InputRoot>
          </StoreProvider>
        </ThemeProvider>
      </Suspense>
    </SafeAreaProvider>
  </CrashBoundary>
);
