import { registerFeatureWork } from '@/core/network/featureWork';
import { getChatStore } from './chatStore';
import type { UploadAlbum } from './chatStoreState';
import { findFailedMessages, markInterruptedMessages } from './failedMessages';
import { submitMessage, type SubmittedMessage } from './sendMessage';
import { registerChatSocket } from './socketEvents';
import { submitUploadAlbums } from './uploadAlbums';

/** Ties chats to the connection. Once, before it opens. */
export function startChat() {
  registerFeatureWork({
    registerChatSocket,
    findFailedMessages,
    submitMessage: message => submitMessage(message as SubmittedMessage),
    getUploadAlbums: () => getChatStore().uploadAlbums.byGroupId,
    submitUploadAlbums: upload => submitUploadAlbums(upload as UploadAlbum),
  });
  markInterruptedMessages().catch(error => console.warn('CheckSend: interrupted messages are not marked yet', error));
}
