import i18n from '@/core/i18n/i18n';
import { DatabaseError } from '@/core/platform/database/types';
import { showError } from '@/core/utils/feedback';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { tellRefusal } from '@/features/chat/data/sending/tellRefusal';
import type { OutgoingMessage } from '@/features/chat/functions/messageModel';

const isStorageFull = (error: unknown) => error instanceof DatabaseError && error.problem === 'full';

interface InputOptions {
  onSaved?: () => void;
  onNotSaved?: () => void;
  /** The message is posted once this has ended. */
  after?: Promise<unknown>;
}

/** Submits a message. One that can't even be saved would leave no trace in the room, so the person is told. */
export const submitFromInput = (message: OutgoingMessage, { onSaved, onNotSaved, after }: InputOptions = {}) =>
  submitMessage(message, {
    after,
    onSaved,
    onNotSaved(error) {
      onNotSaved?.();
      if (!isStorageFull(error)) showError(i18n.t('error_view_file_error'));
    },
    onFailure(error) {
      if (isStorageFull(error)) showError(i18n.t('error_chat_storage_full'));
      else tellRefusal(error);
    },
  });
