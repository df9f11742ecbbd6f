import type { Feature } from '@/core/feature';
import type { RouteParams } from '@/core/navigation/routeParams';
import { accountFeature } from '@/features/account/feature';
import { addressesFeature } from '@/features/addresses/feature';
import { chatFeature } from '@/features/chat/feature';
import { chatRoomFeature } from '@/features/chatRoom/feature';
import { commerceFeature } from '@/features/commerce/feature';
import { friendsFeature } from '@/features/friends/feature';
import { groupsFeature } from '@/features/groups/feature';
import { mediaFeature } from '@/features/media/feature';
import { notificationsFeature } from '@/features/notifications/feature';
import { orderingFeature } from '@/features/ordering/feature';
import { walletFeature } from '@/features/wallet/feature';
import { shellFeature } from './shellFeature';

const listed = [
  shellFeature,
  accountFeature,
  addressesFeature,
  chatFeature,
  chatRoomFeature,
  commerceFeature,
  friendsFeature,
  groupsFeature,
  mediaFeature,
  notificationsFeature,
  orderingFeature,
  walletFeature,
] as const;

type RoutesOf<F> = F extends { screens: infer Screens } ? keyof Screens : never;
type Unregistered = Exclude<keyof RouteParams, RoutesOf<(typeof listed)[number]>>;

/**
 * Every feature of the app. A type error here names a route that declares its parameters, but that no feature
 * registers.
 */
export const features: readonly Feature[] = listed as [Unregistered] extends [never] ? typeof listed : Unregistered;
