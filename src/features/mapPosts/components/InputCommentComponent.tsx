import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapPostComment } from '@/core/network/answers/map';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { getUserDisplayName } from '@/features/friends/functions/userDisplayName';
import { GrowingInput } from '@/features/posts/components/GrowingInput';
import { isOfMapPost } from '@/features/posts/constants/postEvents';
import { MAX_COMMENT_LENGTH } from '@/features/posts/functions/commentDraft';
import { commentPost } from '../data/comments';
import { usePost } from '../hooks/usePost';
import { PostLikeButton } from './PostLikeButton';

/** Long enough for a menu that was just closed to give up the focus. */
const FOCUS_DELAY = 100;

const isAbout = (target: MapPostComment, deletedId: string) =>
  [target.id, target.quote_id, target.post_id].includes(deletedId);

/** The bar below a post in which comments are written. */
export function InputCommentComponent({ postId }: { postId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const post = usePost(postId);
  const isInFront = useIsInFront();
  const input = useRef<TextInput>(null);
  const [text, setText] = useState('');
  const [target, setTarget] = useState<MapPostComment>();
  const [sendState, setSendState] = useState<MessageState>();

  useEmitter(
    EmitEventConstant.REPLY_COMMENT,
    comment => {
      if (!isInFront() || !isOfMapPost(comment) || comment.post_id !== postId) return;
      setTarget(comment);
      setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    },
    [postId],
  );
  useEmitter(
    EmitEventConstant.DELETED_COMMENT,
    id => {
      if (!target || !isAbout(target, id)) return;
      input.current?.blur();
      setTarget(undefined);
    },
    [target],
  );

  const canSend = text.trim() !== '' && sendState !== MessageState.STATE_SENDING;
  const onState = (state: MessageState) => {
    setSendState(state);
    if (state !== MessageState.STATE_SENT) return;
    setText('');
    setTarget(undefined);
    input.current?.blur();
  };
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
    <View style={[styles.bar, { borderColor: color.text[20], backgroundColor: color.background.primary }]}>
      {target && (
        <View style={styles.banner}>
          <MyTextXsGray numberOfLines={1} style={styles.bannerText}>
            {t('title_message_quote_reply_someone').format(
              makeTextHighlight(plainText(getUserDisplayName(target.creator))),
            )}
          </MyTextXsGray>
          <MyIconButton
            aria-label={t('label_chat_cancel_reply')}
            icon={<X size={normalize(16)} color={color.interface[60]} />}
            onPress={() => setTarget(undefined)}
          />
        </View>
      )}
      <View style={styles.row}>
        {post && <PostLikeButton post={post} hasCount={false} />}
        <View style={[styles.box, { backgroundColor: color.background.secondary }]}>
          <GrowingInput
            ref={input}
            aria-label={t('hint_post_comment')}
            placeholder={t('hint_post_comment')}
            placeholderTextColor={color.text[60]}
            maxLength={MAX_COMMENT_LENGTH}
            value={text}
            style={styles.input}
            // What is on its way must not be emptied together with what is typed meanwhile.
            editable={sendState !== MessageState.STATE_SENDING}
            onChangeText={setText}
          />
        </View>
        <MyIconButton
          aria-label={t('btn_reaction_bottom_sheet_send')}
          disable={!canSend}
          icon={<SendHorizontal size={normalize(24)} color={canSend ? color.primary : color.interface[40]} />}
          onPress={send}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs, borderTopWidth: LineSizes.xs },
  banner: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls },
  bannerText: { flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  box: { flexGrow: 1, flexShrink: 1, borderRadius: normalize(18) },
  input: { maxHeight: normalize(70), paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xs },
});
