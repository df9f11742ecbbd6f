import { HistoryData, type MessageRecord } from '@/core/network/answers/messages';
import type { SocketPushes } from '@/core/network/answers/socket';
import { keepTrying } from '@/core/network/keepTrying';
import { tryDecode } from '@/core/network/shapes';
import { onSocket } from '@/core/network/socket/connection';
import { GroupFolderKey, GroupKey, GroupTopic, MessageKey } from '@/core/network/socket/eventNames';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import { getUid } from '@/core/storage/signInKeys';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { globalVariable } from '@/core/utils/globalVariable';
import { isEmpty } from '@/core/utils/values';
import { isActionToMe } from '../../functions/isActionToMe';
import { getMySupportGroupId } from '../../functions/supportChats';
import { fetchFolderList } from '../folders/fetchFolders';
import { endOfFirstPull, fetchGroupDetail, pullGroup } from '../groups/fetchGroups';
import { groupAnswerOrder } from '../groups/groupAnswers';
import { hasLeft } from '../groups/leftChats';
import { storeArrived, storeChanged } from '../messages/arrivals';
import { handleDeleteMessage, isDeleted } from '../messages/deletedMessages';
import { keepPullingMessages } from '../messages/fetchMessages';
import { raiseSeen } from '../messages/readMarks';
import { sendReceivedMessage } from '../messages/receipts';
import { forgetGroups, getChatStore2 } from '../store/databaseChatStore';
import { catchUpChats } from './catchUp';

/* The handlers of the socket's chat events. A failure is only logged: the next pull brings what was missed. */

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [EmitEventConstant.NEW_MESSAGE]: MessageRecord;
  }
}

/** The chats that are being fetched because a message has come for them, by id. */
const arriving = personal(new Map<string, Promise<void>>());

/** Resolves after the first try. Until one succeeds, the chat is asked for again. */
function fetchArriving(groupId: string): Promise<void> {
  const fetching =
    arriving.get(groupId) ??
    keepTrying(`chat ${groupId}`, () => pullGroup(groupId)).finally(() => arriving.delete(groupId));
  arriving.set(groupId, fetching);
  return fetching;
}

/**
 * For a chat that has changed. A new device asks once all chats are there: a question beside that pull would make it ask
 * for all of them once more.
 */
async function fetchChanged(groupId: string | undefined) {
  const isWanted = latest();
  await endOfFirstPull();
  if (isWanted()) await fetchGroupDetail(groupId);
}

/** A chat may begin with a message, or come back with one, and no other event need tell of it. */
async function storeWithChat(message: MessageRecord): Promise<boolean> {
  if (isDeleted(message)) return false;
  const isWanted = latest();
  // A pull of all chats brings this one too.
  await endOfFirstPull();
  if (!isWanted()) return false;
  if (await storeArrived(message)) return true;
  if (isWanted()) await fetchArriving(message.group_id);
  return isWanted() && storeArrived(message);
}

/** Stores a new message with its chat's marks, then announces it on the event bus and acknowledges it. */
export async function handleMessage(message: MessageRecord | null | undefined): Promise<void> {
  if (!message || isEmpty(message)) return;
  const isWanted = latest();
  const isStored = (await storeArrived(message)) || (isWanted() && (await storeWithChat(message)));
  if (!isStored || !isWanted()) return;
  myEmitter.emit(EmitEventConstant.NEW_MESSAGE, message);
  sendReceivedMessage(message).catch(() => {});
}

/** The person has read on another device. */
async function handleMyselfSeen({ group_id, message_id }: SocketPushes['MyselfSeenMessage']) {
  await database.write(raiseSeen(group_id, message_id));
  await getChatStore2().updateMemberSeenMessage(group_id, getUid() ?? '', message_id);
}

/** With another role, or isolated, the person may read more in the open room, or less. */
function pullOpenRoom(groupId: string | undefined) {
  if (groupId && globalVariable.groupActive === groupId) void keepPullingMessages(groupId);
}

/** Stores a history line and applies the change that it reports. */
async function handleGroupHistory(line: MessageRecord) {
  const { group_id, content } = line;
  const members = tryDecode(HistoryData, content?.data)?.members;
  if (content?.action === GroupTopic.GROUP_REMOVED_MEMBERS && isActionToMe(members)) {
    // The chat is deleted with all its messages, so this line isn't stored.
    groupAnswerOrder.noteChange(group_id);
    await forgetGroups([group_id]);
    return;
  }
  const [isWanted, wasOut] = [latest(), hasLeft(group_id)];
  void storeChanged(line);
  if (content?.action === GroupTopic.GROUP_FINISHED) {
    await getChatStore2().createOrUpdateGroups([{ id: group_id, is_hidden: true }]);
  } else {
    await fetchChanged(group_id);
    // The person was added again: the line could not be stored before the chat was back.
    if (wasOut && isWanted()) await storeChanged(line);
    if (isWanted()) pullOpenRoom(group_id);
  }
}

/** Only the server knows the unread count and the preview once a chat's newest message is deleted. */
async function handleDeletion(deletion: SocketPushes['GroupDeletedMessages']) {
  // A response in flight may still preview a deleted message. It is then requested again.
  if (deletion.gid) groupAnswerOrder.noteChange(deletion.gid);
  if (await handleDeleteMessage(deletion)) await fetchChanged(deletion.gid);
}

const changesOfDetail = new Set<string>([
  GroupTopic.GROUP_CREATED,
  GroupTopic.GROUP_UPDATED,
  GroupTopic.GROUP_UPDATED_IS_HIDDEN,
]);

async function handleGroupChange({ action, data }: SocketPushes['GroupNewHistoryNoLog']) {
  const isWanted = latest();
  if (changesOfDetail.has(action)) {
    await fetchChanged(data?.group?.id);
    if (isWanted()) pullOpenRoom(data?.group?.id);
  } else if (action === GroupTopic.GROUP_RECALL_MESSAGE) {
    await getChatStore2().recallMessage(data?.group?.id, data?.message_id);
  }
}

const handlePendingMembers = ({ group }: { group?: { id?: string } }) => fetchChanged(group?.id);

/** Other members' receipts change nothing on this device, so none are queued. */
export function resetChatQueue() {}

// --- Listening ---

function registerListener() {
  onSocket(MessageKey.NEW_MESSAGE, handleMessage);
  onSocket(MessageKey.UPDATE_MESSAGE, storeChanged);
  onSocket(MessageKey.EVENT_UPDATED, storeChanged);
  onSocket(MessageKey.DELETED_MESSAGES, handleDeletion);
  onSocket(MessageKey.TYPE_MYSELF_SEEN_MESSAGE, handleMyselfSeen);
  onSocket(MessageKey.TYPE_NEW_PENDING_MEMBERS, handlePendingMembers);
  onSocket(GroupKey.TYPE_GROUP_NEW_HISTORY, handleGroupHistory);
  onSocket(GroupFolderKey.GROUP_FOLDER_NEW_HISTORY_NO_LOG, fetchFolderList);
  onSocket(GroupKey.TYPE_GROUP_NEW_HISTORY_NO_LOG, handleGroupChange);
  onSocket(MessageKey.NEW_VOTE_MESSAGE, storeChanged);
}

/** Called once after start or sign-in; a reconnection keeps the listeners. Nothing was pushed before, so it pulls. */
export function registerChatSocket() {
  registerListener();
  catchUpChats();
}

let stopListening: (() => void) | undefined;
/** Several screens can show the support chat at once. The listener stays until the last one leaves. */
let listeningScreens = 0;

/** Keeps the chat with the app's support up to date while it is open. */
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
