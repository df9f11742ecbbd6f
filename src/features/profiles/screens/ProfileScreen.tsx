import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { AnonymousProfile } from '../components/AnonymousProfile';
import { DraftProfile, type Draft } from '../components/DraftProfile';
import { LoadingProfile } from '../components/LoadingProfile';
import { MemberProfile } from '../components/MemberProfile';
import { RelationBar } from '../components/RelationBar';
import { useAnonymousMember } from '../hooks/useAnonymousMember';

/** Whose profile it is. Beside a `profileId`, the `userId` is that of the person who goes by another name there. */
export interface ProfileParams {
  userId?: string;
  /** Somebody of the phone book. */
  draftProfile?: Draft;
  /** An anonymous profile. */
  profileId?: string | null;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PROFILE_SCREEN]: ProfileParams;
  }
}

/** A mention in an open chat names a member by the id that they have there. */
function Person({ userId }: { userId: string }) {
  const anonymous = useAnonymousMember(userId);
  if (anonymous === undefined) return <LoadingProfile />;
  return anonymous ? <AnonymousProfile profileId={userId} /> : <MemberProfile userId={userId} />;
}

/** One person, and everything that changes what the two are to each other. */
export function ProfileScreen() {
  const { userId, draftProfile, profileId } = useRouteParams(ScreenConstant.PROFILE_SCREEN);
  const member = userId && <Person key={userId} userId={userId} />;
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
        <RelationBar profile={draftProfile} />
      </DraftProfile>
    );
  }
  return member || null;
}
