import type { Feature } from '@/core/feature';
import { catchUpAll } from './data/live/catchUp';
import { registerChatSocket } from './data/live/socketEvents';
import { markInterruptedMessages } from './data/sending/failedMessages';
import { sendFailMessage, sendFailUploadAlbums } from './data/sending/resend';
import { registerChatMigrations } from './data/store/postMigrations';

export const chatFeature = {
  atStart: {
    socketListeners: registerChatSocket,
    catchUp: catchUpAll,
    resends: { HANDLE_SEND_FAILED_MESSAGES: sendFailMessage, HANDLE_SEND_FAILED_UPLOAD_ALBUM: sendFailUploadAlbums },
    setUp: registerChatMigrations,
  },
  // Only a room shows these marks, and at start the query would delay the one for the list of chats.
  later: async () => ({
    setUp: () =>
      void markInterruptedMessages().catch(error =>
        console.warn('CheckSend: interrupted messages are not marked yet', error),
      ),
  }),
} satisfies Feature;
