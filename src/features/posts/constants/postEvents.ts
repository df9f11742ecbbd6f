import type { CommentRecord } from '@/core/network/answers/posts';

/** A comment list hides the comment bar of its screen while a comment is being edited. */
export const CommentInputEvent = { HIDE: 'HIDE_COMMENT_INPUT', SHOW: 'SHOW_COMMENT_INPUT' } as const;

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The comment that the person wants to answer. */
    REPLY_COMMENT: CommentRecord;
    [CommentInputEvent.HIDE]: undefined;
    [CommentInputEvent.SHOW]: undefined;
    /** A category was created: the chips fetch theirs again. */
    REFRESH_CATEGORY: undefined;
  }
}
