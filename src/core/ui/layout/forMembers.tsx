import type { ComponentType } from 'react';
import { useAuth } from '@/core/store/useAuth';
import { SignInNeeded } from '../empty/SignInNeeded';
import { MyHeader } from '../headers/MyHeader';
import { useTheme } from '../theme/ThemeProvider';
import { MySafeAreaView } from './containers';

function GuestPage() {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader hideLine />
      <SignInNeeded />
    </MySafeAreaView>
  );
}

/** The screen for somebody who is signed in. Anybody else is asked to sign in, and nothing of it runs. */
export const forMembers =
  (Screen: ComponentType): ComponentType =>
  () =>
    useAuth() ? <Screen /> : <GuestPage />;
