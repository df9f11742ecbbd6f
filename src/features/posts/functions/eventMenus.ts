/*
 * Builds the option sheets of posts and comments as pairs of an id and a translated name. Names
 * are looked up on each call, so they follow the language set at that time.
 */
import i18n from '@/core/i18n/i18n';
import { EventActionType, EventCommentActionType } from '../constants/eventActions';

const entry = <Id>(id: Id, key: string) => ({ id, name: i18n.t(key) });

/** The entries of a post's option sheet. */
export function getEventAction(
  isAuthor: boolean,
  isPinned: boolean,
  mayPin: boolean,
): { id: EventActionType; name: string }[] {
  // For anybody but the author, `isPinned` and `mayPin` have no effect.
  if (!isAuthor) return [entry(EventActionType.REPORT, 'title_announcement_post_option_report')];
  // Only the label changes: pinning and unpinning share the id `PIN`, so whoever handles it must
  // know the post's current state.
  const pin = isPinned ? 'title_newfeeds_post_option_unpin_in_chat' : 'title_newfeeds_post_option_pin_in_chat';
  return [
    ...(mayPin ? [entry(EventActionType.PIN, pin)] : []),
    entry(EventActionType.EDIT, 'title_newfeeds_post_option_edit_event'),
    entry(EventActionType.DELETE, 'title_newfeeds_post_option_delete_event'),
  ];
}

/** The entries of a comment's option sheet. */
export function getEventCommentAction(isAuthor: boolean): { id: EventCommentActionType; name: string }[] {
  const forEverybody = [
    entry(EventCommentActionType.REPLY, 'title_comment_announcement_action_reply'),
    entry(EventCommentActionType.COPY, 'title_comment_announcement_action_copy'),
  ];
  // Editing and deleting follow the shared entries, so those keep their places for everybody.
  if (!isAuthor) return forEverybody;
  return [
    ...forEverybody,
    entry(EventCommentActionType.EDIT, 'title_comment_announcement_action_edit'),
    entry(EventCommentActionType.DELETE, 'title_comment_announcement_action_delete'),
  ];
}
