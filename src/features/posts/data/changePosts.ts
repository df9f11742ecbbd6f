import { eq } from 'drizzle-orm';
import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import type { PostRecord } from '@/core/network/answers/posts';
import type { PinPostRequest, PostRequest } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { showError, showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { navigateToEventList } from '@/features/chat/data/opening/openChat';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import type { PostDraft } from '../functions/postForm';
import { forgetPost, storeReactions, storeWrittenPost } from './postAnswers';
import { uploadAll } from './uploadAll';

// Each operation resolves to whether it succeeded. A failure has been shown by then.

async function withUploads(draft: PostDraft): Promise<PostRequest> {
  const attachments = await uploadAll(draft.attachment_files);
  const pictures = await uploadAll(draft.images);
  const blocks = await Promise.all(
    draft.content_list.map(async ({ content, webContent, images }) => {
      const [image] = await uploadAll(images.slice(0, 1));
      return { content, webContent, image };
    }),
  );
  return { ...draft, attachment_files: attachments, images: pictures, content_list: blocks };
}

/** An empty answer is no success. */
async function savePost(ask: () => Promise<PostRecord | undefined>, done: (post: PostRecord) => Promise<unknown>) {
  let isSaved = false;
  const store = async (post: PostRecord | undefined) => {
    isSaved = !!post;
    if (post) await done(post);
  };
  return (await underOverlay(ask, store, showFormError)) && isSaved;
}

export const createEvent = (draft: PostDraft, goesBack = true) =>
  savePost(
    async () => chatApi.createEvent(await withUploads(draft)),
    async post => {
      await storeWrittenPost({ ...post, is_pinned: draft.is_pinned });
      if (post.group_id) await getChatStore2().updateTotalEvent(post.group_id, true);
      showSuccess(i18n.t('msg_create_newfeeds'));
      if (goesBack) goBack();
    },
  );

/** Uploads the files once, and opens the last group's feed as soon as its post is there. */
export async function createMultipleGroupEvent(draft: PostDraft, groupIds: readonly string[]) {
  const isWanted = latest();
  const others = groupIds.filter(Boolean);
  const last = others.pop();
  if (!last) return false;

  const createIn = async (groupId: string, request: PostRequest) => {
    const post = await chatApi.createEvent({ ...request, group_id: groupId });
    if (!post || !isWanted()) return;
    await storeWrittenPost(post);
    if (groupId === last) navigateToEventList(groupId);
  };
  let creations: Promise<PromiseSettledResult<void>[]> | undefined;
  const send = (request: PostRequest) => {
    creations = Promise.allSettled([last, ...others].map(groupId => createIn(groupId, request)));
  };
  // The overlay goes when the requests are sent, not when they are answered.
  await underOverlay(() => withUploads(draft), send, showFormError);
  const hasFailed = (await creations)?.some(({ status }) => status === 'rejected');
  if (hasFailed && isWanted()) showError(i18n.t('error_post_not_in_every_group'));
  return hasFailed === false;
}

async function storeEdited(post: PostRecord) {
  await storeWrittenPost(post);
  showSuccess(i18n.t('msg_edit_newfeeds_post'));
}

export const editEvent = (draft: PostDraft) =>
  savePost(async () => chatApi.updateEvent(await withUploads(draft)), storeEdited);

export const pinEvent = (request: PinPostRequest) =>
  savePost(
    () => chatApi.updateEvent(request),
    post => storeEdited({ ...post, is_pinned: request.is_pinned && post.id === request.id }),
  );

/** Also deletes votes, which are not stored and don't count in the group's total. */
export const removeEvent = ({ id, groupId }: { id: string; groupId: string }) =>
  underOverlay(
    () => chatApi.deleteEvent({ id, groupId }),
    async () => {
      const stored = await database.query(eventGroupSchema, eq(eventGroupSchema.id, id)).fetch();
      if ((await forgetPost(id)) && stored.length > 0) await getChatStore2().updateTotalEvent(groupId, false);
      showSuccess(i18n.t('msg_delete_newfeeds_post_completed'));
    },
  );

export const likeEvent = (request: { id: string }) => underOverlay(() => chatApi.likeEvent(request), storeReactions);
export const unLikeEvent = (request: { id: string }) =>
  underOverlay(() => chatApi.unlikeEvent(request), storeReactions);
