/*
 * Gives screen and modal names loader functions, so that a module is imported when its loader is
 * first called and not when this table is read. Each loader resolves to the component itself,
 * taken from the module by its export name. The satisfies clause checks the table against Feature,
 * yet keeps its exact keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

/** The screens and modals that belong to no feature. */
export const shellFeature = {
  screens: {
    [ScreenConstant.SPLASH]: async () => (await import('./screens/SplashScreen')).SplashScreen,
    [ScreenConstant.PERMISSION]: async () => (await import('./screens/GrantPermissionScreen')).GrantPermissionScreen,
    [ScreenConstant.WEBVIEW]: async () => (await import('@/core/ui/screens/WebviewScreen')).WebviewScreen,
    [ScreenConstant.SYSTEM_MAINTENANCE]: async () =>
      (await import('./screens/SystemMaintenanceScreen')).SystemMaintenanceScreen,
    [ScreenConstant.SYSTEM_REQUIRED_UPDATE]: async () =>
      (await import('./screens/SystemRequiredUpdateScreen')).SystemRequiredUpdateScreen,
    [ScreenConstant.MAIN]: async () => (await import('./screens/MainScreen')).MainScreen,
    [ScreenConstant.CHOOSE_COLOR_SCREEN]: async () =>
      (await import('@/core/ui/screens/ChooseColorScreen')).ChooseColorScreen,
    [ScreenConstant.MORE_SCREEN]: async () => (await import('./more/MoreScreen')).MoreScreen,
  },
  modals: {
    // Modals sit in a table of their own, which start() passes to registerLazyModals for every
    // listed feature.
    [ModalName.SPLASH_NETWORK_ERROR]: async () => (await import('./screens/SplashNetworkError')).SplashNetworkError,
  },
} satisfies Feature;
