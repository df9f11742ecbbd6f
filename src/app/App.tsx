import { Suspense, useEffect } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider as StoreProvider } from 'react-redux';
import { useInitializeAds } from '@/core/ui/ads/useInitializeAds';
import { keepDoubleTapsInPlace } from '@/core/ui/buttons/keepDoubleTapsInPlace';
import { ThemeMode } from '@/core/ui/theme/theme';
import { ThemeProvider } from '@/core/ui/theme/ThemeProvider';
import { useFetchLocalize } from '@/core/ui/theme/useFetchLocalize';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { wait } from '@/core/utils/timing';
import { AppNavigator } from './AppNavigator';
import { CrashBoundary } from './CrashBoundary';
import { DatabaseGate } from './DatabaseGate';
import { InputRoot } from './InputRoot';
import { start } from './start';
import { startApp } from './startApp';

const store = start();

const TEXTS_AFTER = 5000;

function RunningApp() {
  const fetchLocalize = useFetchLocalize();
  useEffect(startApp, []);
  useEffect(keepDoubleTapsInPlace, []);
  useDidMount(() => void wait(TEXTS_AFTER).then(fetchLocalize));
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
