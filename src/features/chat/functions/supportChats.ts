import { getUid } from '@/core/storage/signInKeys';
import { GROUP_SUPPORT_PREFIX, GroupType } from '../constants/groupTypes';

/** Takes a group's type or its id. */
export const isAppSupportGroup = (typeOrId: string | null | undefined) =>
  typeOrId === GroupType.APP_SUPPORT || !!typeOrId?.startsWith(GROUP_SUPPORT_PREFIX);

/** The chat in which a person asks the makers of the app. */
export const getSupportGroupId = (userId: string | undefined) => `${GROUP_SUPPORT_PREFIX}_${userId}`;
export const getMySupportGroupId = () => getSupportGroupId(getUid());

/** Whether the member answers on behalf of the app. */
export const isMemberOfSupportGroup = (memberId: string | null | undefined) =>
  !!memberId?.startsWith(GROUP_SUPPORT_PREFIX);
export const isMemberBotSupport = (memberId: string | null | undefined) =>
  isMemberOfSupportGroup(memberId) && !!memberId?.endsWith('-1');

/** Under this id the chats of a business's customers are found. */
export const getParentGroupSupportId = (businessId: string) => businessId;
