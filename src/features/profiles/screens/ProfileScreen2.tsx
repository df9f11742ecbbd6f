/*
 * Passes the route's params on to AnyProfile and decides what it draws: ContactProfile for a
 * member, or ContactBar with just the phone of a draft's user. The key gives each userId a fresh
 * ContactProfile.
 */
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { AnyProfile, type ProfileParams } from '../components/AnyProfile';
import { ContactBar } from '../components/ContactBar';
import { ContactProfile } from '../components/ContactProfile';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PROFILE_SCREEN2]: ProfileParams;
  }
}

/** The lighter profile, of people who are met in groups and open chats. */
export const ProfileScreen2 = () => (
  <AnyProfile
    {...useRouteParams(ScreenConstant.PROFILE_SCREEN2)}
    renderMember={userId => <ContactProfile key={userId} userId={userId} />}
    renderDraftBar={({ user }) => <ContactBar phone={user.phone} />}
  />
);
