import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { AnonymousProfile } from '../components/AnonymousProfile';
import { ContactBar } from '../components/ContactBar';
import { ContactProfile } from '../components/ContactProfile';
import { DraftProfile } from '../components/DraftProfile';
import type { ProfileParams } from './ProfileScreen';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PROFILE_SCREEN2]: ProfileParams;
  }
}

/** The lighter profile, of people who are met in groups and open chats. */
export function ProfileScreen2() {
  const { userId, draftProfile, profileId } = useRouteParams(ScreenConstant.PROFILE_SCREEN2);
  const member = userId && <ContactProfile key={userId} userId={userId} />;
  if (profileId) {
    return (
      <AnonymousProfile key={profileId} profileId={profileId}>
        {member}
      </AnonymousProfile>
    );
  }
  if (draftProfile) {
    return (
      <DraftProfile draft={draftProfile}>
        <ContactBar phone={draftProfile.user.phone} />
      </DraftProfile>
    );
  }
  return member || null;
}
