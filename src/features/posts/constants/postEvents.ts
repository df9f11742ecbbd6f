import type { MapPostComment } from '@/core/network/answers/map';
import type { CommentRecord } from '@/core/network/answers/posts';
import type { EventPayloads } from '@/core/utils/emitter';

/** A comment list hides the comment bar of its screen while a comment is being edited. */
export const CommentInputEvent = { HIDE: 'HIDE_COMMENT_INPUT', SHOW: 'SHOW_COMMENT_INPUT' } as const;

type Answered = EventPayloads['REPLY_COMMENT'];
/** Every comment bar hears of every comment, so each takes only those of its own kind. */
export const isOfMapPost = (comment: Answered): comment is MapPostComment & { post_id: string } =>
  'post_id' in comment && !!comment.post_id;

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The comment that the person wants to answer. One of a map post names the post. */
    REPLY_COMMENT: CommentRecord | (MapPostComment & { post_id: string });
    /** The id of a map post's comment. */
    DELETE_COMMENT: string;
    [CommentInputEvent.HIDE]: undefined;
    [CommentInputEvent.SHOW]: undefined;
    /** A category was created: the chips fetch theirs again. */
    REFRESH_CATEGORY: undefined;
  }
}
