import type { Feature } from '@/core/feature';
import type { RouteName } from '@/core/navigation/routeParams';
import type { coreModals } from '@/core/ui/modals/coreModals';
import type { ModalName } from '@/core/ui/modals/modalNames';
import type { ModalProps } from '@/core/ui/modals/modalRegistry';
import { accountFeature } from '@/features/account/feature';
import { addressesFeature } from '@/features/addresses/feature';
import { albumsFeature } from '@/features/albums/feature';
import { bankAccountsFeature } from '@/features/bankAccounts/feature';
import { businessCardsFeature } from '@/features/businessCards/feature';
import { chatFeature } from '@/features/chat/feature';
import { chatRoomFeature } from '@/features/chatRoom/feature';
import { contactsFeature } from '@/features/contacts/feature';
import { extendedMessagesFeature } from '@/features/extendedMessages/feature';
import { friendsFeature } from '@/features/friends/feature';
import { groupPagesFeature } from '@/features/groupPages/feature';
import { groupsFeature } from '@/features/groups/feature';
import { mapFeature } from '@/features/map/feature';
import { mapAlbumsFeature } from '@/features/mapAlbums/feature';
import { mapPostsFeature } from '@/features/mapPosts/feature';
import { mediaFeature } from '@/features/media/feature';
import { messagesFeature } from '@/features/messages/feature';
import { nearbyFeature } from '@/features/nearby/feature';
import { notificationsFeature } from '@/features/notifications/feature';
import { openChatFeature } from '@/features/openChat/feature';
import { openChatFormsFeature } from '@/features/openChatForms/feature';
import { pickersFeature } from '@/features/pickers/feature';
import { placesFeature } from '@/features/places/feature';
import { plannerFeature } from '@/features/planner/feature';
import { plannerCalendarFeature } from '@/features/plannerCalendar/feature';
import { plannerEditorFeature } from '@/features/plannerEditor/feature';
import { postsFeature } from '@/features/posts/feature';
import { profilesFeature } from '@/features/profiles/feature';
import { qrFeature } from '@/features/qr/feature';
import { searchFeature } from '@/features/search/feature';
import { sharingFeature } from '@/features/sharing/feature';
import { shoppingMallFeature } from '@/features/shoppingMall/feature';
import { businessFeature } from '@/features/shops/business/feature';
import { catalogueFeature } from '@/features/shops/catalogue/feature';
import { commerceFeature } from '@/features/shops/commerce/feature';
import { orderingFeature } from '@/features/shops/ordering/feature';
import { storefrontFeature } from '@/features/shops/storefront/feature';
import { sketchFeature } from '@/features/sketch/feature';
import { supportFeature } from '@/features/support/feature';
import { votesFeature } from '@/features/votes/feature';
import { walletFeature } from '@/features/wallet/feature';
import { shellFeature } from './shellFeature';

const listed = [
  shellFeature,
  accountFeature,
  addressesFeature,
  placesFeature,
  albumsFeature,
  bankAccountsFeature,
  businessFeature,
  businessCardsFeature,
  catalogueFeature,
  chatFeature,
  chatRoomFeature,
  commerceFeature,
  extendedMessagesFeature,
  contactsFeature,
  friendsFeature,
  groupPagesFeature,
  groupsFeature,
  mapFeature,
  mapAlbumsFeature,
  mapPostsFeature,
  mediaFeature,
  messagesFeature,
  nearbyFeature,
  notificationsFeature,
  openChatFormsFeature,
  openChatFeature,
  orderingFeature,
  supportFeature,
  pickersFeature,
  profilesFeature,
  qrFeature,
  searchFeature,
  sharingFeature,
  shoppingMallFeature,
  storefrontFeature,
  sketchFeature,
  plannerFeature,
  plannerCalendarFeature,
  plannerEditorFeature,
  postsFeature,
  votesFeature,
  walletFeature,
] as const;

type Listed = (typeof listed)[number];
type RoutesOf<F> =
  | (F extends { screens: infer Screens } ? keyof Screens : never)
  | (F extends { memberScreens: infer Screens } ? keyof Screens : never);
type ModalsOf<F> = F extends { modals: infer Modals } ? keyof Modals : never;
type Unregistered =
  | Exclude<RouteName, RoutesOf<Listed>>
  | Exclude<keyof ModalProps, ModalsOf<Listed> | keyof typeof coreModals | typeof ModalName.ALERT>;

/**
 * Every feature of the app. A type error here names a route or modal that declares what it takes, but that no feature
 * registers.
 */
export const features: readonly Feature[] = listed as [Unregistered] extends [never] ? typeof listed : Unregistered;
