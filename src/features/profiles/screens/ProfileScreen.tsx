import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { AnonymousProfile } from '../components/AnonymousProfile';
import { AnyProfile, type ProfileParams } from '../components/AnyProfile';
import { LoadingProfile } from '../components/LoadingProfile';
import { MemberProfile } from '../components/MemberProfile';
import { RelationBar } from '../components/RelationBar';
import { useAnonymousMember } from '../hooks/useAnonymousMember';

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
export const ProfileScreen = () => (
  <AnyProfile
    {...useRouteParams(ScreenConstant.PROFILE_SCREEN)}
    renderMember={userId => <Person key={userId} userId={userId} />}
    renderDraftBar={draft => <RelationBar profile={draft} />}
  />
);
