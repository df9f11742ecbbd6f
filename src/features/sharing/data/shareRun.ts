import i18n from '@/core/i18n/i18n';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { FileSource } from '@/core/network/upload/vocabulary';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { holdLoading, showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { FileStore } from '@/features/chat/data/sending/fileStore';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import {
  contentOf,
  copyFor,
  getPostFiles,
  type Original,
  type SharedMessage,
  type ShareTarget,
} from '../functions/sharedCopies';

/** Another app's files are uploaded once for all targets. One that fails stays local, and each message tries again. */
async function uploadOnce(files: Original['files']) {
  const uploaded: Original['files'][number][] = [];
  for (const file of files) {
    const stored = await FileStore.handleUploadFileChat(file, FileSource.CHAT);
    uploaded.push(stored.url ? { ...stored, url: stored.url } : file);
  }
  return uploaded;
}

async function sendCopies(targets: readonly ShareTarget[], original: Omit<Original, 'files'>, isWanted: () => boolean) {
  const given = contentOf(original.message).files ?? [];
  const files = targets.length > 1 ? await uploadOnce(given) : given;
  const send = async (target: ShareTarget) => submitMessage(copyFor(target, { ...original, files }));
  return Promise.allSettled(isWanted() ? targets.map(send) : []);
}

/** Whether the run that is under way still counts: nobody waits for that of somebody who has signed out. */
let isSharing: (() => boolean) | undefined;

/**
 * Sends a copy to every target, under the loading overlay. It fails only if a copy can't be built: one that can't be
 * delivered stays in its chat, and is sent again from there. `onShared` gets the last target, after the notice. Does
 * nothing while another run is under way: a second press on "Send" would send everything twice.
 */
export async function shareTo(
  targets: readonly ShareTarget[],
  original: Omit<Original, 'files'>,
  onShared: (lastTarget: ShareTarget) => unknown,
): Promise<void> {
  const lastTarget = targets.at(-1);
  if (!lastTarget || isSharing?.()) return;
  const isWanted = latest();
  isSharing = isWanted;
  const uncover = holdLoading();
  const results = await sendCopies(targets, original, isWanted).finally(() => {
    uncover();
    if (isWanted()) isSharing = undefined;
  });
  if (!isWanted()) return;
  if (results.some(({ status }) => status === 'rejected')) return showError(i18n.t('error_share_message_error'));
  closeModal(ModalName.SHARE_MESSAGE_SHEET);
  openModal(ModalName.MY_CUSTOM_SUCCESS, {
    content: i18n.t('title_custom_success_modal_share'),
    callback: () => void onShared(lastTarget),
  });
}

/** Opens the post editor with the message in it, for a post in every target. */
export const shareAsPost = (targets: readonly ShareTarget[], message: SharedMessage | undefined, content: string) =>
  push(ScreenConstant.CREATE_EVENT_SCREEN, {
    groupIds: targets.map(({ id }) => id),
    ...getPostFiles(message),
    content,
  });

/** Opens the note editor with the message in it. `onSent` gets the last target once the notes are sent. */
export function editBeforeSend(
  targets: readonly ShareTarget[],
  source: { groupId?: string; link?: string; message?: SharedMessage },
  onSent: (lastTarget: ShareTarget) => unknown,
) {
  const lastTarget = targets.at(-1);
  if (!lastTarget) return;
  push(ScreenConstant.CREATE_EXTEND_MESSAGE, {
    ...source,
    isEditBeforeSend: true,
    groupIds: targets.map(({ id }) => id),
    callback: () => void onSent(lastTarget),
  });
}
