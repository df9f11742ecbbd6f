/*
 * Renders the comments of a post or vote as one flat list and lets them be edited in place. The
 * open edits live in a single record kept through `useDraft` under the event's id, and that record
 * decides which rows show an editor and whether the comment bar is told to hide. The menu of a row
 * starts an edit, typing overwrites its entry, and a successful save or a cancel removes it.
 * Stored comments become editable drafts on the way in, and text plus user ids on the way out.
 */
import { useIsFocused } from '@react-navigation/core';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { CommentRecord } from '@/core/network/answers/posts';
import { clipboard } from '@/core/platform/clipboard';
import type { StoredList } from '@/core/storage/tables/posts';
import { useDraft } from '@/core/storage/useDraft';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { myEmitter } from '@/core/utils/emitter';
import { showAlertDialog, showSuccess } from '@/core/utils/feedback';
import { removeKey } from '@/core/utils/objects';
import { readComment } from '@/features/chat/functions/mentions';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserByIds } from '@/features/people/data/getUserByIds';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';
import { EventCommentActionType } from '../constants/eventActions';
import { CommentInputEvent } from '../constants/postEvents';
import { fromStoredComment, getCommentAuthor, toStoredComment, type CommentDraft } from '../functions/commentDraft';
import { getEventCommentAction } from '../functions/eventMenus';
import { asList } from '../functions/postDisplay';
import { useDeleteCommentEvent, useUpdateCommentEvent } from '../hooks/useEventOperations';
import { EditCommentComponent } from './EditCommentComponent';
import { EventPostCreatorComponent } from './EventPostCreatorComponent';
import { getMenuEntries } from './menuEntries';

interface CommentListProps {
  groupId?: string;
  /** A post or a vote. */
  event: { id: string; comments?: StoredList<CommentRecord> | null };
  onReply: (comment: CommentRecord) => void;
  /** Called after a comment was deleted. */
  onRefresh?: () => void;
  /**
   * Called when an edit was saved or cancelled, after its entry was taken out of the draft. An
   * update that didn't succeed doesn't call it.
   */
  onEditEnd?: () => void;
}

/**
 * The draft of one comment with two flags that only this list uses. They steer what survives a
 * reopening and whether the edit counts as running.
 */
interface CommentEdit extends CommentDraft {
  /** Nothing has been typed into it yet. */
  isUntouched?: boolean;
  /** It was begun on an earlier visit. */
  isEarlier?: boolean;
}

/** The new texts of comments that are being edited, by their ids. */
type Edits = Record<string, CommentEdit>;

const editsDraft = {
  nothing: {} as Edits,
  // Counts entries only, so an edit that was opened but not typed into counts as well. Such edits
  // are dropped in `reopen`.
  isWritten: (edits: Edits) => Object.keys(edits).length > 0,
  // Drops the untouched edits and marks the others. From `{ a: untouched, b: typed }` only `b`
  // remains, with `isEarlier` set. Its row shows the editor again, but it no longer hides the
  // comment bar, so that new comments can be written beside an old unfinished edit.
  reopen(edits: Edits): Edits {
    const typed = Object.entries(edits).filter(([, { isUntouched }]) => !isUntouched);
    return Object.fromEntries(typed.map(([id, edit]) => [id, { ...edit, isEarlier: true }]));
  },
};

/** Somebody who isn't stored here is named as in the list. Without them, saving an edit would take the mention out. */
async function getMentioned(ids: readonly string[]): Promise<NamedUser[]> {
  // The result keeps the order and length of `ids`, because it is built from them and not from the
  // users that were found.
  const stored = await getUserByIds(ids);
  return ids.map(id => stored.find(user => user.id === id) ?? { id, name: getUserDisplayName(undefined) });
}

/** The comments of a post or vote, the newest first, each followed by its replies. */
export function CommentListComponent({ groupId, event, onReply, onRefresh, onEditEnd }: CommentListProps) {
  const { t } = useTranslation();
  const members = useMembers(groupId);
  const isFocused = useIsFocused();
  const { updateComment } = useUpdateCommentEvent();
  const { deleteComment } = useDeleteCommentEvent();
  const [edits, changeEdits] = useDraft(`COMMENT_EDITS_${event.id}`, editsDraft);
  // The copy is needed because `reverse` works in place and would turn the event's own array
  // around. Only the top level is reversed, replies stay in their stored order: `[A, B]`, where B
  // has the replies b1 and b2, becomes B, b1, b2, A. A reply is recognised by not being the very
  // object `top`.
  const rows = [...asList(event.comments)]
    .reverse()
    .flatMap(top => [top, ...(top.replies ?? [])].map(comment => ({ comment, isReply: comment !== top })));

  // Derived, so that the bar also comes back when the edited comment is deleted elsewhere.
  const isEditing = rows.some(({ comment: { id } }) => edits[id] && !edits[id].isEarlier);
  // Repeated on focus, because a bar ignores these events while its screen is covered.
  useEffect(() => {
    // Runs on mount too, so the bar is told its state even if no edit was ever opened. Without
    // focus nothing is sent; the return of focus then sends whatever holds at that time.
    if (isFocused) myEmitter.emit(isEditing ? CommentInputEvent.HIDE : CommentInputEvent.SHOW);
  }, [isEditing, isFocused]);

  // Merges into the entry, so fields that `edit` doesn't name are kept: typing into an earlier
  // edit doesn't by itself clear `isEarlier`. The updater form starts from the latest edits
  // instead of those of this render, which matters because the edit action gets here only after an
  // `await`.
  const setEdit = (id: string, edit: CommentEdit) => changeEdits(now => ({ ...now, [id]: { ...now[id], ...edit } }));
  const endEdit = (id: string) => {
    // `removeKey` gets a shallow copy, so the previous record stays intact even if the key is
    // deleted in place.
    changeEdits(now => removeKey({ ...now }, [id]));
    onEditEnd?.();
  };
  // The entry goes only when `updateComment` gives a truthy result. Otherwise the editor stays
  // open with the typed text, and saving can be tried again.
  const saveEdit = async (id: string, draft: CommentDraft) => {
    const { text: content, tagUserIds: tag_user_ids } = toStoredComment(draft);
    if (await updateComment({ id, event_id: event.id, content: { content }, tag_user_ids })) endEdit(id);
  };

  // Typed as a record over the whole enum, so a new action type doesn't compile until it is
  // handled here.
  const actions: Record<EventCommentActionType, (comment: CommentRecord) => unknown> = {
    [EventCommentActionType.REPLY]: onReply,
    // The mentioned users are looked up first, because the text is turned into its readable form
    // with them. The message waits for the clipboard, so a rejected copy shows no success.
    [EventCommentActionType.COPY]: async ({ content, tag_user_ids }) => {
      const ids = tag_user_ids ?? [];
      await clipboard.copy(readComment(content?.content ?? '', ids, await getUserByIds(ids)));
      showSuccess(t('msg_app_copy_to_clipboard'));
    },
    // The people mentioned are wrapped as `{ user }` to fit in one list with the members. Starting
    // as untouched means that an edit nobody typed into is gone after a reopening.
    [EventCommentActionType.EDIT]: async ({ id, content, tag_user_ids }) => {
      // They may have left the chat.
      const mentioned = (await getMentioned(tag_user_ids ?? [])).map(user => ({ user }));
      setEdit(id, { ...fromStoredComment(content?.content ?? '', [...members, ...mentioned]), isUntouched: true });
    },
    // Only the second button deletes; the cancel button has no handler. The event's id goes along
    // with the comment's.
    [EventCommentActionType.DELETE]: ({ id }) =>
      showAlertDialog({
        title: t('title_delete_post_comment'),
        message: t('title_delete_post_comment_message'),
        buttons: [
          { text: t('btn_app_cancel'), style: 'cancel' },
          {
            text: t('btn_delete_announcement_post'),
            onPress: () => void deleteComment({ id, event_id: event.id }).then(() => onRefresh?.()),
          },
        ],
      }),
  };
  const openOptions = (comment: CommentRecord) =>
    openActionSheet({
      title: t('title_announcement_post_option'),
      datas: getMenuEntries(getEventCommentAction(getCommentAuthor(comment, members).isMine)),
      // The sheet may report no entry, and then nothing happens. Otherwise the entry's id is the
      // key of the action to run, so the menu entries and `actions` have to use the same enum.
      onPress: entry => entry && actions[entry.id](comment),
    });

  return (
    <View role="list">
      {rows.map(({ comment, isReply }) => (
        <View
          key={comment.id}
          role="listitem"
          style={[styles.row, isReply && styles.reply, edits[comment.id] && styles.raised]}
        >
          {edits[comment.id] ? (
            <View style={styles.edit}>
              <MyAvatar rounded size={normalize(32)} source={getUserAvatar(comment.creator)} />
              <EditCommentComponent
                draft={edits[comment.id]!}
                members={members}
                onChange={draft => setEdit(comment.id, { ...draft, isUntouched: false })}
                onCancel={() => endEdit(comment.id)}
                onSave={() => void saveEdit(comment.id, edits[comment.id]!)}
              />
            </View>
          ) : (
            <EventPostCreatorComponent
              user={getCommentAuthor(comment, members).user}
              comment={comment}
              members={members}
              onMorePress={() => openOptions(comment)}
              onReply={() => onReply(comment)}
            />
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  reply: { marginStart: normalize(36) },
  // The edit row's mention list floats over the rows around it.
  raised: { zIndex: 1 },
  edit: { flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.xs },
});
