import { DefaultTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { Suspense, useEffect, type ComponentType } from 'react';
import { StatusBar } from 'react-native';
import { leavePage } from '@/core/navigation/formPages';
import { navigationRef, routersRef } from '@/core/navigation/navigation';
import { pageRules } from '@/core/navigation/pageRules';
import type { RouteName } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { backButton } from '@/core/platform/backButton';
import { crashReports } from '@/core/platform/crashReports';
import { DevComponent } from '@/core/ui/DevComponent';
import { AlertTimeView } from '@/core/ui/modals/AlertTimeView';
import { ModalHost } from '@/core/ui/modals/ModalHost';
import { ProgressDialog } from '@/core/ui/modals/ProgressDialog';
import { ToastHost } from '@/core/ui/modals/ToastHost';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { closeModalsOfScreen } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { getGroupIdFromStack } from '@/features/chat/data/opening/openGroup';
import { inAnyLanguage, inOneLanguage } from './inOneLanguage';
import { afterFirstScreen } from './loadTheRest';
import type { AppRoute } from './routes/route';
import { authRoutes, commonRoutes, plannerRoutes, rootRoutes } from './routes/routes';
import { screenOf } from './routes/screenOf';
import { SafeAreaWatcher } from './SafeAreaWatcher';
import { MainScreen } from './screens/MainScreen';
import { SplashScreen } from './screens/SplashScreen';

const Stack = createNativeStackNavigator();

/** The page keeps its own title, which also shows the badge. */
const documentTitle = { enabled: false };

const everyScreen: NativeStackNavigationOptions = { headerShown: false, animation: 'fade' };

/**
 * These aren't remounted when the language changes. The main screen runs the app's background work and must see the
 * change; its tabs are remounted. A remounted code screen would request another code.
 */
const staying = new Set<RouteName>([
  ScreenConstant.MAIN,
  ScreenConstant.VERIFY_OTP,
  ScreenConstant.VERIFY_NEW_OTP_SCREEN,
]);
const layoutOf = (name: RouteName) => (staying.has(name) ? inAnyLanguage : inOneLanguage);

/** Also part of the first script. They aren't in `screenOf`, because the main screen imports it for its tabs. */
const frames: Partial<Record<RouteName, () => ComponentType>> = {
  [ScreenConstant.SPLASH]: () => SplashScreen,
  [ScreenConstant.MAIN]: () => MainScreen,
};

const screens = (routes: AppRoute[]) =>
  routes.map(({ name, options }) => (
    <Stack.Screen
      key={name}
      name={name}
      getComponent={() => frames[name]?.() ?? screenOf(name)}
      options={options}
      layout={layoutOf(name)}
    />
  ));

export const getCommonStack = () => <Stack.Group>{screens(commonRoutes)}</Stack.Group>;
export const getAuthStack = () => <Stack.Group>{screens(authRoutes)}</Stack.Group>;
const VereriziStack = <Stack.Group screenOptions={{ headerShown: false }}>{screens(plannerRoutes)}</Stack.Group>;

function onNavigationChange(state?: NavigationState) {
  // The first change is the one that leaves the splash screen.
  afterFirstScreen();
  try {
    if (globalVariable.needCloseModal) {
      closeModalsOfScreen();
      myEmitter.emit('CLOSE_MODAL', {});
    }
    routersRef.current = state?.routes ?? null;
    globalVariable.groupActive = getGroupIdFromStack();
    crashReports.setRoute(state?.routes[state.index]?.name ?? '');
  } catch (error) {
    console.error('CheckNavigation: a change of screen was not followed', error);
  }
}

/** Some phones reset the status bar's colour during startup, so it is set repeatedly for two seconds. */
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

/** The root navigator, with the overlays above all screens. */
export function AppNavigator() {
  const { color } = useTheme();
  const appState = useAppState();

  useEffect(() => {
    globalVariable.groupActive = appState === AppStateType.ACTIVE ? getGroupIdFromStack() : '';
  }, [appState]);
  useEffect(keepStatusBarClear, []);
  // After all screens' handlers, and before the navigator's own, which would close a form without a question.
  useEffect(() => backButton.onPress(leavePage), []);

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
          <Stack.Navigator
            initialRouteName={ScreenConstant.SPLASH}
            screenOptions={everyScreen}
            UNSTABLE_router={pageRules as never}
          >
            {getCommonStack()}
            {getAuthStack()}
            {screens(rootRoutes)}
            {VereriziStack}
          </Stack.Navigator>
        </Suspense>
        <ProgressDialog />
        <ModalHost />
        <AlertTimeView />
      </NavigationContainer>
      <ToastHost />
    </>
  );
}
