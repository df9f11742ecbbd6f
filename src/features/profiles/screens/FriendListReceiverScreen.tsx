/*
 * Shows the people of type ProfileType.INVITATIONS under a route without params; the title is
 * passed as a translation key, and RelationshipScreen does all the rest.
 */
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ProfileType } from '@/features/people/constants/profileType';
import { RelationshipScreen } from '../components/RelationshipScreen';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FRIEND_LIST_BY_TYPE_RECEIVER_SCREEN]: NoParams;
  }
}

export const FriendListReceiverScreen = () => (
  <RelationshipScreen title="title_search_friend_list_modal_filter_invite_accepted" type={ProfileType.INVITATIONS} />
);
