import { accountFeature } from './features/account';
import { addressesFeature } from './features/addresses';
import { albumsFeature } from './features/albums';
import { anonymousProfilesFeature } from './features/anonymousProfiles';
import { bankAccountsFeature } from './features/bankAccounts';
import { businessCardsFeature } from './features/businessCards';
import { businessWalletsFeature } from './features/businessWallets';
import { filesFeature } from './features/files';
import { foldersFeature } from './features/folders';
import { friendsFeature } from './features/friends';
import { generalFeature } from './features/general';
import { groupsFeature } from './features/groups';
import { linksFeature } from './features/links';
import { mapFeature } from './features/map';
import { mapAlbumsFeature } from './features/mapAlbums';
import { membersFeature } from './features/members';
import { messagesFeature } from './features/messages';
import { notificationsFeature } from './features/notifications';
import { openChatFeature } from './features/openChat';
import { phoneBooksFeature } from './features/phoneBooks';
import { pinFeature } from './features/pin';
import { placesFeature } from './features/places';
import { plannerFeature } from './features/planner';
import { postsFeature } from './features/posts';
import { profilesFeature } from './features/profiles';
import { reportsFeature } from './features/reports';
import { shoppingMallFeature } from './features/shoppingMall';
import { shopsFeature } from './features/shops/feature';
import { stickersFeature } from './features/stickers';
import { supportFeature } from './features/support';
import { supportRequestsFeature } from './features/supportRequests';
import { testingFeature } from './features/testing';
import { tovikOrdersFeature } from './features/tovikOrders';
import { votesFeature } from './features/votes';
import { walletFeature } from './features/wallet';
import { weatherFeature } from './features/weather';
import type { Feature } from './kernel/feature';

/** A feature joins the back-end by a line here. */
export const features: readonly Feature[] = [
  accountFeature,
  pinFeature,
  generalFeature,
  profilesFeature,
  friendsFeature,
  phoneBooksFeature,
  groupsFeature,
  membersFeature,
  messagesFeature,
  foldersFeature,
  albumsFeature,
  postsFeature,
  votesFeature,
  openChatFeature,
  anonymousProfilesFeature,
  supportFeature,
  supportRequestsFeature,
  reportsFeature,
  linksFeature,
  filesFeature,
  notificationsFeature,
  placesFeature,
  plannerFeature,
  weatherFeature,
  mapFeature,
  mapAlbumsFeature,
  shopsFeature,
  shoppingMallFeature,
  tovikOrdersFeature,
  businessCardsFeature,
  bankAccountsFeature,
  stickersFeature,
  walletFeature,
  businessWalletsFeature,
  addressesFeature,
  testingFeature,
];
