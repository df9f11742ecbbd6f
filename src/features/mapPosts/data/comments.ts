/*
 * Sends, loads and deletes the comments of map posts and keeps the map store in step with the
 * server. Comments are stored by parent: top-level ones under the post's id, replies under the id
 * of the comment they answer. Requests take a check from latest() before they start and ask it
 * again after waiting, so that an outdated answer changes nothing. Ids deleted here are
 * remembered, and storeComments filters them out of pages that arrive later.
 */
import i18n from '@/core/i18n/i18n';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import type { MapCommentListAnswer, MapPostComment } from '@/core/network/answers/map';
import { createOnce } from '@/core/network/createOnce';
import { asFailure, unlessGone } from '@/core/network/failure';
import type { MapCommentRequest } from '@/core/network/services/map';
import { mapApi } from '@/core/network/services/registry';
import { personal } from '@/core/storage/personal';
import { isMe } from '@/core/storage/signInKeys';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { getMapStore } from '@/features/map/data/mapStore';
import { askForPosts, notePostChange, storePosts } from '@/features/map/data/postAnswers';

/**
 * The parent is a post for its top-level comments and a comment for its replies. A parent without
 * an entry gives an empty list.
 */
const listOf = (parentId: string) => getMapStore().commentList.byParentId[parentId]?.allIds ?? [];

/**
 * Takes the first count that is there. `??` keeps a 0, so a post without comments still counts as
 * known.
 */
const countIn = ({ post, total, total_replies }: MapCommentListAnswer) =>
  post?.total_comments ?? total ?? total_replies ?? undefined;

/** The button under a comment counts its hidden replies by this. */
function changeReplyCount(postId: string, commentId: string | null | undefined, by: number) {
  // A top-level comment has no parent comment, and a parent may not be in the store; in both cases
  // there is no count to change.
  const comment = commentId ? getMapStore().commentList.byId[commentId] : undefined;
  if (!comment) return;
  // A missing count starts from 0, and the result never falls below it: removing one reply from a
  // count of 0 leaves 0.
  const total_replies = Math.max((comment.total_replies ?? 0) + by, 0);
  getMapStore().createOrUpdateComment(postId, [{ ...comment, total_replies }]);
}

/** The newest top-level comments are on the first page, the newest replies on the last. */
async function findComment(request: MapCommentRequest, isNew: (comment: MapPostComment) => boolean) {
  const { post_id, quote_id, content } = request;
  // The loop has no upper bound; the returns below end it.
  for (let page_number = DEFAULT_PAGE_NUMBER; ; page_number++) {
    const page = { page_count: DEFAULT_PAGE_COUNT, page_number };
    const answer = await mapApi.fetchCommentList({ post_id, ...(quote_id && { quote_id }), ...page });
    // Being new isn't enough: somebody else may have written in the meantime, so the text and the
    // author must match too.
    const comment = answer.comments.find(
      found => isNew(found) && found.content === content && !!found.creator && isMe(found.creator.id),
    );
    // Shaped like the answer of commentPost, because sendComment reads `comment` and `post` from
    // either.
    if (comment) return { comment, post: { total_comments: countIn(answer) } };
    // Top-level comments are looked for on the first page only. Replies go on page by page until
    // one comes back short, which marks the last.
    if (!quote_id || answer.comments.length < DEFAULT_PAGE_COUNT) return undefined;
  }
}

async function sendComment(request: MapCommentRequest, onState: (state: MessageState) => void) {
  const { post_id, quote_id } = request;
  // Taken before the request starts. If it no longer holds afterwards, the store, the error
  // message and the state are all left alone.
  const isWanted = latest();
  onState(MessageState.STATE_SENDING);
  try {
    const { comment, post } = await createOnce({
      what: `comment ${JSON.stringify(request)}`,
      // The siblings of the new comment: replies to the quoted comment, or else the post's own
      // comments.
      readKnown: () => listOf(quote_id ?? post_id),
      create: () => mapApi.commentPost(request),
      find: isNew => findComment(request, isNew),
    });
    if (!isWanted()) return;
    notePostChange(post_id);
    getMapStore().createOrUpdateComment(post_id, [comment], post?.total_comments ?? undefined, true);
    // Does nothing for a top-level comment, whose quote_id is missing.
    changeReplyCount(post_id, quote_id, 1);
    onState(MessageState.STATE_SENT);
  } catch (error) {
    if (!isWanted()) return;
    showError(asFailure(error).message);
    onState(MessageState.STATE_FAILED);
  }
}

/** A guest is asked to sign in, and nothing is sent. */
export const commentPost = (request: MapCommentRequest, onState: (state: MessageState) => void) =>
  requireLoginAndRun(() => void sendComment(request, onState));

/** Those deleted here. A page that was asked for before that may still bring them. */
const deleted = personal(new Set<string>());

/**
 * Fetched comments go through here so that deleted ones can't return. The total and isNew are
 * passed on unchanged.
 */
export function storeComments(parentId: string, comments: readonly MapPostComment[], total?: number, isNew?: boolean) {
  getMapStore().createOrUpdateComment(
    parentId,
    comments.filter(({ id }) => !deleted.has(id)),
    total,
    isNew,
  );
}

/** Adds what others have written since the post was opened, and their likes. Whatever has been read on to stays. */
export async function fetchNewComments(post_id: string): Promise<void> {
  // Both have to be taken before the request: storePosts gets the mark from askForPosts along with
  // the answer, and the check tells whether that answer may still be used.
  const [askedAt, isSamePerson] = [askForPosts(), latest()];
  // The comments are split off because they are stored by parent, apart from the post.
  const { comments, ...post } = (await mapApi.fetchPostDetail({ post_id })).post;
  if (!isSamePerson()) return;
  storePosts([post], askedAt);
  // Each goes to the top, so the newest comes last.
  for (const { replies, ...comment } of [...(comments ?? [])].reverse()) {
    storeComments(post_id, [comment], undefined, true);
    // Replies are stored under their comment's id, so the comment itself is stored without them.
    storeComments(comment.id, replies ?? []);
  }
}

/** One page of a post's top-level comments, newest first. */
export async function requestComments(post_id: string, page_number: number, page_count: number) {
  const answer = await mapApi.fetchCommentList({ post_id, page_count, page_number });
  return { comments: answer.comments, total: countIn(answer) };
}

/** Loads replies that aren't shown yet. Pages are counted from the oldest, and one's own new reply is the last. */
export async function fetchMoreReplies(postId: string, commentId: string): Promise<void> {
  // Asked again after each page, since the loop below can wait several times.
  const isWanted = latest();
  const known = listOf(commentId).length;
  // The page after the full ones already held: with 10 to a page, 25 known replies give floor(2.5)
  // + 1, page 3.
  const next = Math.floor(known / DEFAULT_PAGE_COUNT) + 1;
  try {
    // One's own new replies count as known though they are the last, so the first guess can be too
    // far on. Say a page holds 10, and of 12 replies the first and one's own last nine are held.
    // Page 2 brings 11 and 12, both known, so the list doesn't grow and page 1 is asked for, which
    // brings 2 and 3.
    for (let page = next; page >= DEFAULT_PAGE_NUMBER && listOf(commentId).length <= known; page--) {
      const request = { post_id: postId, quote_id: commentId, page_count: DEFAULT_PAGE_COUNT, page_number: page };
      const { comments } = await mapApi.fetchCommentList(request);
      if (!isWanted()) return;
      storeComments(commentId, comments);
    }
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
  }
}

interface DeletedComment {
  post_id: string;
  comment_id: string;
  /** Of a reply. */
  quote_id?: string | null;
}

async function deleteComment(request: DeletedComment) {
  const { post_id, comment_id, quote_id } = request;
  const isWanted = latest();
  try {
    // There may be no answer to read a total from, and the comment is then removed here all the
    // same.
    const answer = await unlessGone(mapApi.deleteComment(request));
    if (!isWanted()) return;
    // Noted before the store changes, so that any page stored from now on leaves this comment out.
    deleted.add(comment_id);
    notePostChange(post_id);
    myEmitter.emit(EmitEventConstant.DELETED_COMMENT, comment_id);
    getMapStore().deleteComment(post_id, comment_id, answer?.post?.total_comments ?? undefined, quote_id);
    // Lowers the parent's reply count when a reply was deleted; a top-level comment has no parent
    // to change.
    changeReplyCount(post_id, quote_id, -1);
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
  }
}

/** Asks first. */
export const confirmDeleteComment = (request: DeletedComment) =>
  showAlertDialog({
    message: i18n.t('title_post_comment_action_delete_confirm'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel' },
      { text: i18n.t('btn_app_confirm'), onPress: () => void deleteComment(request) },
    ],
  });
