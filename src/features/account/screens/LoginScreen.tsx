import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { LoginComponent } from '../components/LoginComponent';

export function LoginScreen() {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <LoginComponent />
    </MySafeAreaView>
  );
}
