import { DefaultTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { Suspense, useEffect } from 'react';
import { StatusBar } from 'react-native';
import { navigationRef, routersRef } from '@/core/navigation/navigation';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { crashReports } from '@/core/platform/crashReports';
import { DevComponent } from '@/core/ui/DevComponent';
import { AlertTimeView } from '@/core/ui/modals/AlertTimeView';
import { ModalHost } from '@/core/ui/modals/ModalHost';
import { ProgressDialog } from '@/core/ui/modals/ProgressDialog';
import { ToastHost } from '@/core/ui/modals/ToastHost';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { closeAllModals } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { getGroupIdFromStack } from '@/features/chat/functions/openGroup';
import { inAnyLanguage, inOneLanguage } from './inOneLanguage';
import type { AppRoute } from './routes/route';
import { authRoutes, commonRoutes, plannerRoutes, rootRoutes } from './routes/routes';
import { SafeAreaWatcher } from './SafeAreaWatcher';

const Stack = createNativeStackNavigator();

/** A browser's tab bears the app's name, not that of a screen in the code. */
const documentTitle = { formatter: () => 'VemoChat' };

const everyScreen: NativeStackNavigationOptions = { headerShown: false, animation: 'fade' };

/**
 * These stay through a change of language. The main screen keeps the app at work and has to learn of the new language; its
 * tabs are drawn anew. A code screen that began anew would ask for another code.
 */
const staying = new Set<ScreenName>([
  ScreenConstant.MAIN,
  ScreenConstant.VERIFY_OTP,
  ScreenConstant.VERIFY_NEW_OTP_SCREEN,
]);
const layoutOf = (name: ScreenName) => (staying.has(name) ? inAnyLanguage : inOneLanguage);

const screens = (routes: AppRoute[]) =>
  routes.map(({ name, screen, options }) => (
    <Stack.Screen key={name} name={name} component={screen} options={options} layout={layoutOf(name)} />
  ));

export const getCommonStack = () => <Stack.Group>{screens(commonRoutes)}</Stack.Group>;
export const getAuthStack = () => <Stack.Group>{screens(authRoutes)}</Stack.Group>;
const VereriziStack = <Stack.Group screenOptions={{ headerShown: false }}>{screens(plannerRoutes)}</Stack.Group>;

function onNavigationChange(state?: NavigationState) {
  try {
    if (globalVariable.needCloseModal) {
      closeAllModals();
      myEmitter.emit('CLOSE_MODAL', {});
    }
    routersRef.current = state?.routes ?? null;
    globalVariable.groupActive = getGroupIdFromStack();
    crashReports.setRoute(state?.routes[state.index]?.name ?? '');
  } catch (error) {
    console.error('CheckNavigation: a change of screen was not followed', error);
  }
}

/** Some phones put the bar's colour back while the app starts, so it is set again and again until that is over. */
function keepStatusBarClear() {
  const clear = () => StatusBar.setBackgroundColor('transparent', false);
  const repeat = setInterval(clear, 100);
  const end = setTimeout(() => clearInterval(repeat), 2000);
  return () => {
    clear();
    clearInterval(repeat);
    clearTimeout(end);
  };
}

/** The app's screens, with what lies above all of them. */
export function AppNavigator() {
  const { color } = useTheme();
  const appState = useAppState();

  useEffect(() => {
    globalVariable.groupActive = appState === AppStateType.ACTIVE ? getGroupIdFromStack() : '';
  }, [appState]);
  useEffect(keepStatusBarClear, []);

  const navigationTheme = {
    ...DefaultTheme,
    colors: { ...DefaultTheme.colors, background: color.background.primary },
  };
  return (
    <>
      <SafeAreaWatcher />
      <StatusBar animated={false} translucent backgroundColor="transparent" barStyle="dark-content" />
      <DevComponent />
      <NavigationContainer
        ref={navigationRef}
        theme={navigationTheme}
        documentTitle={documentTitle}
        onStateChange={onNavigationChange}
      >
        <Suspense>
          <Stack.Navigator initialRouteName={ScreenConstant.SPLASH} screenOptions={everyScreen}>
            {getCommonStack()}
            {getAuthStack()}
            {screens(rootRoutes)}
            {VereriziStack}
          </Stack.Navigator>
        </Suspense>
        <ModalHost />
        <ProgressDialog />
        <AlertTimeView />
      </NavigationContainer>
      <ToastHost />
    </>
  );
}
