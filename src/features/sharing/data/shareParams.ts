import type { SharedMessage, ShareTarget } from '../functions/sharedCopies';

export interface ShareMessageSheetParams {
  /** The chat that the message comes from. */
  groupId?: string;
  /** An invitation link, which is sent in place of the message's text. */
  link?: string;
  /** The folder that the link belongs to. */
  folderId?: string;
  message?: SharedMessage;
  /** The tab to open on. */
  tabId?: string;
  /** The person isn't in a room, so the last target is opened after sending. */
  otherApp?: boolean;
}

export interface ShareMessageScreenParams extends Omit<ShareMessageSheetParams, 'tabId'> {
  previousSelectedItems?: readonly ShareTarget[];
  previousSelectedTabId?: string;
  /** Only memo chats are offered. */
  isShareToMemo?: boolean;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ShareMessageBottomSheet: ShareMessageSheetParams;
  }
}
