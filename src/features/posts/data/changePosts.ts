/*
 * Creates, edits, pins, likes and deletes posts. For a draft, the files are uploaded first, then
 * the request is sent and its answer stored. The form's pictures are released only after saving,
 * so a failed attempt can be repeated. A post for several groups shares one upload, and each group
 * is then followed separately to tell which were reached.
 */
import { and, eq } from 'drizzle-orm';
import i18n from '@/core/i18n/i18n';
import type { PostRecord } from '@/core/network/answers/posts';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import type { PinPostRequest, PostRequest } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { localAddress } from '@/core/network/upload/vocabulary';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { database } from '@/core/storage/database/database';
import { getUid, isMe } from '@/core/storage/signInKeys';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showError, showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { navigateToEventList } from '@/features/chat/data/opening/openChat';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { outlineOf, type PostDraft } from '../functions/postForm';
import { forgetPost, storeReactions, storeWrittenPost } from './postAnswers';
import { uploadAll } from './uploadAll';

// Each operation resolves to whether it succeeded. A failure has been shown by then.

async function withUploads(draft: PostDraft): Promise<PostRequest> {
  // Attachments, pictures and blocks go one after another, while the blocks upload side by side.
  // If one upload rejects, so does the whole function, and no post is requested.
  const attachments = await uploadAll(draft.attachment_files);
  const pictures = await uploadAll(draft.images);
  const blocks = await Promise.all(
    draft.content_list.map(async ({ content, webContent, images }) => {
      // A block sends its first picture at most, although the draft holds a list.
      const [image] = await uploadAll(images.slice(0, 1));
      return { content, webContent, image };
    }),
  );
  return { ...draft, attachment_files: attachments, images: pictures, content_list: blocks };
}

/** Until the post is saved, its form needs the pictures to try again. */
const releasePictures = ({ images, content_list }: PostDraft) =>
  [...images, ...content_list.flatMap(block => block.images)].forEach(picture =>
    sentPictures.release(localAddress(picture)),
  );

/** An empty answer is no success. */
async function savePost(ask: () => Promise<PostRecord | undefined>, done: (post: PostRecord) => Promise<unknown>) {
  // The overlay's result alone can't tell an empty answer from a post, so `store` notes the
  // difference here.
  let isSaved = false;
  const store = async (post: PostRecord | undefined) => {
    isSaved = !!post;
    if (post) await done(post);
  };
  // The order matters: `isSaved` has its final value only after the await.
  return (await underOverlay(ask, store)) && isSaved;
}

async function readOwnPostIds(groupId: string) {
  const isOwn = and(eq(eventGroupSchema.group_id, groupId), eq(eventGroupSchema.creator_id, getUid() ?? ''))!;
  return (await database.query(eventGroupSchema, isOwn).fetch()).map(({ id }) => id);
}

function createPost(groupId: string, request: PostRequest, keptAs: string | undefined) {
  // Used for the request and for fetched posts alike, so that equal posts get equal descriptions.
  const whatOf = (post: Parameters<typeof outlineOf>[0]) => `post in ${groupId}: ${outlineOf(post)}`;
  return createOnce({
    what: whatOf(request),
    keptAs,
    readKnown: () => readOwnPostIds(groupId),
    create: () => chatApi.createEvent({ ...request, group_id: groupId }),
    async find(isNew) {
      const { events } = await chatApi.fetchEventList({ group_id: groupId });
      // A fetched post nests its text, so `content` is spread over it to match the flat request:
      // `{ content: { content: 'Hi' } }` becomes `{ content: 'Hi' }`.
      return events.find(post => isMe(post.creator_id) && isNew(post, whatOf({ ...post, ...post.content })));
    },
    // The id comes last, so that it wins over one in the request.
    update: ({ id }) => chatApi.updateEvent({ ...request, id }),
  });
}

/** `keptAs` is the name of the form's draft. */
export const createEvent = (draft: PostDraft, keptAs?: string) =>
  savePost(
    async () => createPost(draft.group_id ?? '', await withUploads(draft), keptAs),
    async post => {
      releasePictures(draft);
      // The pin is taken from the draft, whatever the answer says.
      await storeWrittenPost({ ...post, is_pinned: draft.is_pinned });
      if (post.group_id) await getChatStore2().updateTotalEvent(post.group_id, true);
      showSuccess(i18n.t('msg_create_newfeeds'));
    },
  );

/** Uploads the files once, and opens the last group's feed when its post is there. Resolves to the groups left out. */
export async function createMultipleGroupEvent(draft: PostDraft, groupIds: readonly string[], keptAs?: string) {
  // Taken before the first wait. Once it turns false, later answers are not stored and open no
  // feed, and their groups count as left out.
  const isWanted = latest();
  // `filter` makes a copy, so the `pop` below doesn't shorten the caller's list.
  const others = groupIds.filter(Boolean);
  const last = others.pop();
  if (!last) return [];
  const reached = new Set<string>();

  const createIn = async (groupId: string, request: PostRequest) => {
    const post = await createPost(groupId, request, keptAs);
    if (!post || !isWanted()) return;
    reached.add(groupId);
    await storeWrittenPost(post);
    if (groupId === last) navigateToEventList(groupId);
  };
  let creations: Promise<unknown> | undefined;
  const send = (request: PostRequest) => {
    // One group's failure neither stops the others nor rejects. For ['a', '', 'b'] the requests
    // start with 'b', then 'a'. If only 'a' fails, the feed of 'b' opens and the result is ['a'].
    creations = Promise.allSettled([last, ...others].map(groupId => createIn(groupId, request)));
  };
  // The overlay goes when the requests are sent, not when they are answered.
  const areSent = await underOverlay(() => withUploads(draft), send);
  // Still undefined if the uploads failed. Every group then counts as left out.
  await creations;
  const left = groupIds.filter(groupId => groupId && !reached.has(groupId));
  if (left.length === 0) releasePictures(draft);
  // Without `areSent`, a failed upload, which has been shown already, would bring up a second
  // error.
  if (areSent && left.length > 0 && isWanted()) showError(i18n.t('error_post_not_in_every_group'));
  return left;
}

async function storeEdited(post: PostRecord) {
  await storeWrittenPost(post);
  showSuccess(i18n.t('msg_edit_newfeeds_post'));
}

export const editEvent = (draft: PostDraft) =>
  savePost(
    async () => chatApi.updateEvent(await withUploads(draft)),
    post => {
      releasePictures(draft);
      return storeEdited(post);
    },
  );

export const pinEvent = (request: PinPostRequest) =>
  savePost(
    () => chatApi.updateEvent(request),
    post => storeEdited({ ...post, is_pinned: request.is_pinned && post.id === request.id }),
  );

/** Also deletes votes, which are not stored and don't count in the group's total. */
export const removeEvent = ({ id, groupId }: { id: string; groupId: string }) =>
  underOverlay(
    () => unlessGone(chatApi.deleteEvent({ id, groupId })),
    async () => {
      // Read before `forgetPost`, since afterwards a stored post could no longer be told from a
      // vote, and the total must go down only for a post.
      const stored = await database.query(eventGroupSchema, eq(eventGroupSchema.id, id)).fetch();
      if ((await forgetPost(id)) && stored.length > 0) await getChatStore2().updateTotalEvent(groupId, false);
      showSuccess(i18n.t('msg_delete_newfeeds_post_completed'));
    },
  );

export const likeEvent = (request: { id: string }) => underOverlay(() => chatApi.likeEvent(request), storeReactions);
export const unLikeEvent = (request: { id: string }) =>
  underOverlay(() => chatApi.unlikeEvent(request), storeReactions);
