/*
 * Hands the chat feature's work to the network layer as callbacks, then marks interrupted
 * messages. The callbacks are registered synchronously, while the marking goes on after
 * `startChat` has returned.
 */
import { registerFeatureWork } from '@/core/network/featureWork';
import { submitUploadAlbums } from './albums/uploadAlbums';
import { registerChatSocket } from './live/socketEvents';
import { findFailedMessages, markInterruptedMessages } from './sending/failedMessages';
import { submitMessage, type SubmittedMessage } from './sending/sendMessage';
import { getChatStore } from './store/chatStore';
import type { UploadAlbum } from './store/chatStoreState';

/** Ties chats to the connection. Once, before it opens. */
export function startChat() {
  registerFeatureWork({
    registerChatSocket,
    findFailedMessages,
    submitMessage: message => submitMessage(message as SubmittedMessage),
    // Reads the store at each call, so uploads added after the start are included.
    getUploadAlbums: () => getChatStore().uploadAlbums.byGroupId,
    submitUploadAlbums: upload => submitUploadAlbums(upload as UploadAlbum),
  });
  // Nobody awaits this promise, so its failure is caught and logged here.
  markInterruptedMessages().catch(error => console.warn('CheckSend: interrupted messages are not marked yet', error));
}
