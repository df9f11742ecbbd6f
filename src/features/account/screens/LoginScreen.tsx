/*
 * Puts LoginComponent on a safe area in the theme's primary background colour. It keeps no state
 * and takes no params, so everything about logging in is left to that component.
 */
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { LoginComponent } from '../components/LoginComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.LOGIN]: NoParams;
  }
}

export function LoginScreen() {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <LoginComponent />
    </MySafeAreaView>
  );
}
