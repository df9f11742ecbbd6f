import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getUid } from '@/core/storage/signInKeys';
import { useAuth } from '@/core/store/useAuth';
import { lazyScreen } from '@/core/ui/lazy/lazyComponents';
import { useMyLocation } from '@/core/utils/actions/useMyLocation';
import { firstScreenCode } from '@/core/utils/laterCode';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MORE_SCREEN]: NoParams;
  }
}

// A start needs only one of the two, and each brings large libraries.
export const personalHubCode = firstScreenCode(async () => (await import('./PersonalHub')).PersonalHub);
export const guestLoginCode = firstScreenCode(
  async () => (await import('@/features/account/components/GuestLogin')).GuestLogin,
);
const PersonalHub = lazyScreen(personalHubCode);
const GuestLogin = lazyScreen(guestLoginCode);

/** The fifth tab: the personal hub, or the way to sign in. */
export function MoreScreen() {
  const isSignedIn = useAuth();
  const isFocused = useIsFocused();
  const location = useMyLocation();

  useEffect(() => {
    if (isFocused) void fetchProfile(getUid());
  }, [isFocused, isSignedIn, location]);

  return isSignedIn ? <PersonalHub /> : <GuestLogin />;
}
