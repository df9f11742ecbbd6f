import { FolderTabType } from '@/features/chat/constants/folders';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { ShareMessageScreenParams } from '../data/shareParams';

const NOTE_TABS = new Set<string>([FolderTabType.FRIEND, FolderTabType.CHANNEL_INDEX]);

/** Notes go to friends and memo chats only. */
export const isTabFor = (message: ShareMessageScreenParams['message'], tabId: string) =>
  message?.type !== MessageType.EXTEND_MESSAGE || NOTE_TABS.has(tabId);

/** The tab and the selection with which the screen opens: the sheet's, if the message can be sent there. */
export function screenStart(params: ShareMessageScreenParams) {
  const { isShareToMemo, message, previousSelectedTabId = FolderTabType.FRIEND, previousSelectedItems } = params;
  if (isShareToMemo) return { tabId: FolderTabType.CHANNEL_INDEX, selection: previousSelectedItems };
  if (!isTabFor(message, previousSelectedTabId)) return { tabId: FolderTabType.FRIEND };
  return { tabId: previousSelectedTabId, selection: previousSelectedItems };
}
