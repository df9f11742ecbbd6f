import type { MessageRecord } from '@/core/network/answers/messages';
import type { SocketPushes } from '@/core/network/answers/socket';
import { chatDB } from '@/core/network/services/registry';
import { onSocket } from '@/core/network/socket/connection';
import { AppKey, GroupFolderKey, GroupKey, GroupTopic, MessageKey } from '@/core/network/socket/eventNames';
import { getNotiLatestDate } from '@/core/storage/settings';
import { getUid, isMe } from '@/core/storage/signInKeys';
import { store } from '@/core/store/store';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { isEmpty } from '@/core/utils/values';
import { fetchNotifications } from '@/features/notifications/data/workers';
import { isActionToMe } from '../../functions/isActionToMe';
import { isMemberOwner } from '../../functions/memberRoles';
import { getMySupportGroupId } from '../../functions/supportChats';
import { fetchFolderList, fetchGroupDetail } from '../groups/fetchGroups';
import { isNews } from '../groups/groupAnswers';
import { storeArrived, storeChanged } from '../messages/arrivals';
import { handleDeleteMessage, sendReceivedMessage } from '../messages/receipts';
import { handleCalendarEvent } from '../planner/plannerEvents';
import { forgetGroups, getChatStore2 } from '../store/databaseChatStore';
import { keepUp } from './catchUp';

/*
 * What the server says of chats while the device is connected. A handler that fails is told in the console: the next pull
 * brings what it missed.
 */

/** A message of somebody, or of the person's other device. It is stored with all that it changes, then announced. */
export async function handleMessage(message: MessageRecord | null | undefined): Promise<void> {
  if (!message || isEmpty(message)) return;
  const isWanted = latest();
  if (!(await storeArrived(message)) || !isWanted()) return;
  myEmitter.emit(EmitEventConstant.NEW_MESSAGE, message);
  sendReceivedMessage(message).catch(() => {});
}

/** The person has read on another device. */
const handleMyselfSeen = ({ group_id, message_id }: SocketPushes['MyselfSeenMessage']) =>
  getChatStore2().updateMemberSeenMessage(group_id, getUid() ?? '', message_id);

/** A line that tells of a change, and the change itself. */
async function handleGroupHistory(line: MessageRecord) {
  const { group_id, content, updated_at } = line;
  const { members } = (content?.data ?? {}) as { members?: string[] };
  if (content?.action === GroupTopic.GROUP_REMOVED_MEMBERS && isActionToMe(members)) {
    // The chat goes with all its lines, so this one needn't come.
    if (isNews(group_id, updated_at)) await forgetGroups([group_id], updated_at);
    return;
  }
  void storeChanged(line);
  if (content?.action === GroupTopic.GROUP_FINISHED) {
    await getChatStore2().createOrUpdateGroups([{ id: group_id, is_hidden: true }]);
  } else {
    await fetchGroupDetail(group_id);
  }
}

/** A folder's owner has made the change, and has it already. */
async function handleFolderHistory({ content }: SocketPushes['GroupFolderNewHistoryNoLog']) {
  const me = content?.data?.group?.members?.find(({ member_id }) => isMe(member_id));
  if (!isMemberOwner(me?.role)) await fetchFolderList();
}

const changesOfDetail = new Set<string>([
  GroupTopic.GROUP_CREATED,
  GroupTopic.GROUP_UPDATED,
  GroupTopic.GROUP_UPDATED_IS_HIDDEN,
]);

async function handleGroupChange({ action, data }: SocketPushes['GroupNewHistoryNoLog']) {
  if (changesOfDetail.has(action)) await fetchGroupDetail(data?.group?.id);
  else if (action === GroupTopic.GROUP_RECALL_MESSAGE) {
    await getChatStore2().recallMessage(data?.group?.id, data?.message_id);
  }
}

const handlePendingMembers = ({ group }: { group?: { id?: string } }) => fetchGroupDetail(group?.id);

const handleNewNotifications = () =>
  store.dispatch(
    fetchNotifications({ request: { page_number: DEFAULT_PAGE_NUMBER, latest_date: getNotiLatestDate() } }),
  );

// --- What others have received ---

type Receipt = SocketPushes['UserReceivedMessage'];

/** Receipts come one for each member and message, so they are handed on together. */
const BURST = 300;
const ChatQueue: { receivedQueue: Receipt[]; timer?: ReturnType<typeof setTimeout> } = { receivedQueue: [] };

export function resetChatQueue() {
  ChatQueue.receivedQueue = [];
}

function handleChatQueue() {
  ChatQueue.timer = undefined;
  const receipts = ChatQueue.receivedQueue;
  resetChatQueue();
  if (receipts.length > 0) chatDB.updateMessageAfterReceived(receipts);
}

function queueReceipt(receipt: Receipt) {
  ChatQueue.receivedQueue.push(receipt);
  ChatQueue.timer ??= setTimeout(handleChatQueue, BURST);
}

// --- Listening ---

function registerListener() {
  onSocket(MessageKey.NEW_MESSAGE, handleMessage);
  onSocket(MessageKey.UPDATE_MESSAGE, storeChanged);
  onSocket(MessageKey.EVENT_UPDATED, storeChanged);
  onSocket(MessageKey.DELETED_MESSAGES, handleDeleteMessage);
  onSocket(MessageKey.USER_RECEIVED_MESSAGE, queueReceipt);
  onSocket(MessageKey.TYPE_MYSELF_SEEN_MESSAGE, handleMyselfSeen);
  // The message itself follows as a new one.
  onSocket(MessageKey.TYPE_FORWARDED_MESSAGE, getChatStore2().updateScheduleMessage);
  onSocket(MessageKey.TYPE_NEW_PENDING_MEMBERS, handlePendingMembers);
  onSocket(GroupKey.TYPE_GROUP_NEW_HISTORY, handleGroupHistory);
  onSocket(GroupFolderKey.GROUP_FOLDER_NEW_HISTORY_NO_LOG, handleFolderHistory);
  onSocket(GroupKey.TYPE_GROUP_NEW_HISTORY_NO_LOG, handleGroupChange);
  onSocket(AppKey.FETCH_NOTIFICATION, handleNewNotifications);
  onSocket(GroupKey.TYPE_VERERIZI_EVENT, handleCalendarEvent);
  onSocket(MessageKey.NEW_VOTE_MESSAGE, storeChanged);
}

/** Once for each life of the socket's listeners. */
export function registerChatSocket() {
  registerListener();
  resetChatQueue();
  keepUp();
}

let stopListening: (() => void) | undefined;
/** A screen may lie above the room and show the same chat; leaving it must not make the room deaf. */
let listeningScreens = 0;

/** Follows the chat with the makers of the app while it is open. */
export function listenerMyAppSupportGroup() {
  listeningScreens += 1;
  stopListening?.();
  const groupId = getMySupportGroupId();
  stopListening = onSocket(groupId, () => fetchGroupDetail(groupId));
}

export function removeListenerMyAppSupportGroup() {
  listeningScreens = Math.max(listeningScreens - 1, 0);
  if (listeningScreens > 0) return;
  stopListening?.();
  stopListening = undefined;
}
