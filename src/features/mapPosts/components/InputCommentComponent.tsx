/*
 * Draws the bar in which a comment on one post, or an answer to another comment, is written and
 * sent. Text, answered comment and sending flag sit together in one draft kept under the post's
 * id, and the field, the reply banner and the send button are all derived from it. Emitted events
 * set or clear the answered comment. Sending hands the draft to commentPost, whose state callback
 * then locks, unlocks or empties it.
 */
import X from 'lucide-react-native/icons/x';
import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapPostComment } from '@/core/network/answers/map';
import { keyboard } from '@/core/platform/keyboard';
import { useDraft } from '@/core/storage/useDraft';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { usePost } from '@/features/map/hooks/usePost';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { CommentBar, ReplyBanner } from '@/features/posts/components/CommentBar';
import { PlainCommentField } from '@/features/posts/components/CommentField';
import { isOfMapPost } from '@/features/posts/constants/postEvents';
import { commentPost } from '../data/comments';
import { PostLikeButton } from './PostLikeButton';

/** Long enough for a menu that was just closed to give up the focus. */
const FOCUS_DELAY = 100;

interface Writing {
  text: string;
  /** The comment that is answered. */
  target?: MapPostComment;
  isSending?: boolean;
}

const NOTHING: Writing = { text: '' };
const commentDraft = {
  nothing: NOTHING,
  // Only text counts, so a draft that merely has an answered comment is not a written one.
  isWritten: ({ text }: Writing) => !!text,
  // A flag kept at true would lock the field and the button with no request left to release them.
  revive: (kept: Writing) => ({ ...kept, isSending: false }),
};

/**
 * True if the comment itself, the one it quotes or its post is gone: a target with id r1 and
 * quote_id c1 is dropped when c1 is deleted.
 */
const isAbout = (target: MapPostComment, deletedId: string) =>
  [target.id, target.quote_id, target.post_id].includes(deletedId);

/** The bar below a post in which comments are written. */
export function InputCommentComponent({ postId }: { postId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const post = usePost(postId);
  const isInFront = useIsInFront();
  const input = useRef<TextInput>(null);
  const [{ text, target, isSending }, change] = useDraft(`MAP_COMMENT_${postId}`, commentDraft);
  const setTarget = (answered: MapPostComment | undefined) => change(now => ({ ...now, target: answered }));

  useEmitter(EmitEventConstant.REPLY_COMMENT, comment => {
    // The event reaches every mounted bar, so only the one in front that belongs to the comment's
    // post may take it.
    if (!isInFront() || !isOfMapPost(comment) || comment.post_id !== postId) return;
    setTarget(comment);
    setTimeout(() => input.current?.focus(), FOCUS_DELAY);
  });
  useEmitter(EmitEventConstant.DELETED_COMMENT, id => {
    if (!target || !isAbout(target, id)) return;
    keyboard.dismiss();
    setTarget(undefined);
  });

  const name = useDisplayName(target?.creator);
  const canSend = text.trim() !== '' && !isSending;
  const onState = (state: MessageState) => {
    const isSent = state === MessageState.STATE_SENT;
    // Only a sent comment clears text and target. Any other state keeps both, so a failed comment
    // can be sent again.
    change(now => (isSent ? NOTHING : { ...now, isSending: state === MessageState.STATE_SENDING }));
    if (isSent) keyboard.dismiss();
  };
  // Answers are quoted one level deep. Answering c1 sends quote_id c1 alone; answering r1, which
  // quotes c1, sends quote_id c1 and reply_to_id r1.
  const send = () =>
    commentPost(
      {
        post_id: postId,
        content: text.trim(),
        ...(target && { quote_id: target.quote_id || target.id }),
        ...(target?.quote_id && { reply_to_id: target.id }),
      },
      onState,
    );

  return (
    <CommentBar
      banner={
        target && (
          <ReplyBanner text={t('title_message_quote_reply_someone').format(makeTextHighlight(plainText(name)))}>
            <MyIconButton
              aria-label={t('label_chat_cancel_reply')}
              icon={<X size={normalize(16)} color={color.interface[60]} />}
              onPress={() => setTarget(undefined)}
            />
          </ReplyBanner>
        )
      }
      canSend={canSend}
      onSend={send}
    >
      {post && <PostLikeButton post={post} hasCount={false} />}
      <PlainCommentField
        ref={input}
        value={text}
        // What is on its way must not be emptied together with what is typed meanwhile.
        editable={!isSending}
        onChangeText={typed => change(now => ({ ...now, text: typed }))}
      />
    </CommentBar>
  );
}
