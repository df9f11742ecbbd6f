import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate, push, routersRef } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { asFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { uuid } from '@/core/utils/identity';
import { encodeMd5 } from '@/core/utils/passwordHash';
import { wait } from '@/core/utils/timing';
import type { RoomParams } from '../../components/ChatProvider';
import { GroupType, type GroupInfoType } from '../../constants/groupTypes';
import type { MediaType } from '../../constants/roomParts';
import { isRoomMember } from '../../functions/roomMembers';
import { fetchGroupDetail, fetchGroupVereriziDetail, fetchPublicGroup } from '../groups/fetchGroups';
import { requestGroup } from '../groups/groupAnswers';
import { fetchGroupById } from '../groups/observeGroups';
import { fetchGroupMessage } from '../messages/fetchMessages';
import { readAhead } from './readAhead';

/** What the room's screen is opened with. */
export interface ChatParams extends RoomParams {
  /** The chat's id again; `navigateToChat` sets it. */
  key?: string;
  /** The chat's record, if the caller has it. */
  group?: { is_lock?: boolean | null } | null;
  /** The number of the message to begin at. */
  focusMessage?: number | string;
  /** The gallery that the person comes from. */
  focusMessageFromOutside?: MediaType;
  /** New at each jump from a gallery, so that an open room notices a second jump to the same message. */
  jumpId?: string;
  /** False where the caller has just stored the chat. */
  needFetchGroupDetail?: boolean;
  /** Asks for all messages, not only for what has changed. */
  ignoreLastUpdate?: boolean;
  /** The chat belongs to a planner item. */
  isGroupVererizi?: boolean;
  /** The product that the person asks about in a support chat. */
  product?: unknown;
  /** The chat was neither stored nor could it be fetched, so the room checks the lock once it arrives. */
  isLockUnknown?: boolean;
}

/** Milliseconds to wait before opening the room, so that its new messages are usually stored by then. */
const HEAD_START = 200;

/** Also checks the stored chat, so that its id alone doesn't get past the PIN. Undefined if the chat is unknown. */
async function isLocked({ group, groupId }: ChatParams, isFresh: boolean): Promise<boolean | undefined> {
  if (group?.is_lock) return true;
  const stored = await fetchGroupById(groupId).catch(() => undefined);
  // A notification or link can open a chat before the chat list has been fetched.
  const known = stored ?? (isFresh ? undefined : await fetchGroupDetail(groupId));
  return known ? !!known.is_lock : undefined;
}

/** What the chat's room was opened with, if it is open. Only that knows of a chat that hasn't begun. */
function findRoom(groupId: string) {
  const rooms = routersRef.current?.filter(({ name }) => name === ScreenConstant.CHAT);
  return rooms?.map(({ params }) => params as ChatParams | undefined).find(room => room?.groupId === groupId);
}

/** Opens a room. Pass `isFresh` if the chat was just created: nothing is fetched then. */
export async function navigateToChat(params: ChatParams, isFresh = false, showsLoading = false): Promise<void> {
  const { groupId, isGroupVererizi, ignoreLastUpdate } = params;
  if (!isFresh) {
    readAhead(groupId);
    const ready = isGroupVererizi ? fetchGroupVereriziDetail(groupId) : Promise.resolve();
    void ready.then(() => fetchGroupMessage(groupId, showsLoading, ignoreLastUpdate));
    await wait(HEAD_START);
  }
  const jumpId = params.focusMessageFromOutside && uuid();
  const room = findRoom(groupId);
  const open = (more?: Pick<ChatParams, 'isLockUnknown'>) =>
    navigate(ScreenConstant.CHAT, { draftGroup: room?.draftGroup, ...params, key: groupId, jumpId, ...more });
  // The PIN was given when that room opened, so its pages lead back to it without asking again.
  const locked = room && !room.isLockUnknown ? false : await isLocked(params, isFresh);
  if (locked === undefined) return open({ isLockUnknown: true });
  if (!locked) return open();
  navigate(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, {
    screenType: PinCodeSetupType.TYPE_VALIDATE,
    callback: () => open(),
  });
}

async function openOrIntroduce(groupId: string) {
  const group = await fetchPublicGroup(groupId);
  if (!group) return;
  if (isRoomMember(group)) await navigateToChat({ groupId });
  else push(ScreenConstant.OVERVIEW_OPEN_CHAT, { groupId });
}

/** Opens an open chat for its members; everybody else first sees what it is about. */
export const navigationToOverviewOpenChat = (groupId: string) => requireLoginAndRun(() => openOrIntroduce(groupId));

interface CustomerChat {
  folder_id: string;
  businessCard?: { company_name?: string | null; avatar?: string | null } | null;
  groupInfoType?: GroupInfoType;
  businessCardId?: string | null;
  postId?: string | null;
}

/** The loading overlay is hidden after this time, even without a response. */
const LONGEST_LOADING = 5000;

/** Opens the chat in which a customer asks a business, about a card or a post. */
export async function navigateToChatCS(about: CustomerChat): Promise<void> {
  const { folder_id, businessCard, groupInfoType, businessCardId, postId } = about;
  showLoading();
  setTimeout(hideLoading, LONGEST_LOADING);
  try {
    const group = await requestGroup(() =>
      chatApi.createGroup({
        group_type: GroupType.SUPPORT_FOLDER,
        parent_id: folder_id,
        name: businessCard?.company_name || undefined,
        avatar: businessCard?.avatar || undefined,
        info: { type: groupInfoType, business_card_id: businessCardId, post_id: postId },
        // Other clients derive the same value from the card's id. It isn't a secret and grants no access.
        settings: { password: businessCardId ? encodeMd5(businessCardId) : undefined },
      }),
    );
    if (!group) return;
    await navigateToChat({ groupId: group.id, needFetchGroupDetail: false });
  } catch (error) {
    hideLoading();
    console.debug('CheckChat: a customer chat could not be opened', asFailure(error).reason);
  }
}

export const navigateToOptionChat = (params: { groupId: string; [field: string]: unknown }) =>
  navigate(ScreenConstant.CHAT_OPTION_SCREEN, {
    draftGroup: findRoom(params.groupId)?.draftGroup,
    ...params,
    key: params.groupId,
  });

/** The board with the chat's posts. */
export const navigateToEventList = (groupId: string) =>
  navigate(ScreenConstant.EVENT_LIST_SCREEN, { groupId, key: groupId });
