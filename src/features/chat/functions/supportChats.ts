import { getUid } from '@/core/storage/signInKeys';
import { GROUP_SUPPORT_PREFIX, GroupType } from '../constants/groupTypes';

/** Takes a group's type or its id. */
export const isAppSupportGroup = (typeOrId: string | null | undefined) =>
  typeOrId === GroupType.APP_SUPPORT || !!typeOrId?.startsWith(GROUP_SUPPORT_PREFIX);

/** The id of a person's chat with the app's support. */
export const getSupportGroupId = (userId: string | undefined) => `${GROUP_SUPPORT_PREFIX}_${userId}`;
export const getMySupportGroupId = () => getSupportGroupId(getUid());

/** Whether the member is one of the app's support staff. */
export const isMemberOfSupportGroup = (memberId: string | null | undefined) =>
  !!memberId?.startsWith(GROUP_SUPPORT_PREFIX);
export const isMemberBotSupport = (memberId: string | null | undefined) =>
  isMemberOfSupportGroup(memberId) && !!memberId?.endsWith('-1');

/** The `parent_id` of a business's support chats. */
export const getParentGroupSupportId = (businessId: string) => businessId;
