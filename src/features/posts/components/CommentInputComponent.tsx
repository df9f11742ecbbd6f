import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { View, type TextInput } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { CommentRecord } from '@/core/network/answers/posts';
import { keyboard } from '@/core/platform/keyboard';
import { useDraft } from '@/core/storage/useDraft';
import { PostAction } from '@/core/ui/buttons/PostAction';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { CommentInputEvent, isOfMapPost } from '../constants/postEvents';
import {
  EMPTY_COMMENT,
  getCandidates,
  getCommentAuthor,
  pickMention,
  startReply,
  toStoredComment,
  type CommentDraft,
} from '../functions/commentDraft';
import { useCommentKeyboard } from '../hooks/useCommentKeyboard';
import { CommentBar, ReplyBanner } from './CommentBar';
import { CommentField } from './CommentField';
import { LikedIcon, NotLikedIcon } from './likeIcons';
import { MentionCandidates } from './MentionCandidates';

export interface CommentInputHandle {
  show(): void;
  dismiss(): void;
}

export interface CommentInputProps {
  /** The post or vote. */
  eventId: string;
  /** Its members can be mentioned. */
  groupId?: string;
  /** Resolves to whether the comment was sent. Until then, it stays in the bar. */
  onCommentPress: (
    text: string,
    quoteId: string | undefined,
    tagUserIds: string[],
    replyId?: string,
  ) => Promise<boolean>;
  isLiked?: boolean | null;
  /** Without it, the bar has no like button. */
  onLikePressed?: () => void;
  ref?: Ref<CommentInputHandle>;
}

interface Writing {
  draft: CommentDraft;
  /** The comment that is answered. */
  target?: CommentRecord;
  isSending?: boolean;
}

const NOTHING: Writing = { draft: EMPTY_COMMENT };
const commentDraft = {
  nothing: NOTHING,
  isWritten: ({ draft }: Writing) => !!draft.text,
  revive: (kept: Writing) => ({ ...kept, isSending: false }),
};
/** Long enough for a sheet that was just closed to give up the focus. */
const FOCUS_DELAY = 100;

function Answering(props: { target: CommentRecord; members: readonly GroupMember[]; onCancel: () => void }) {
  const { t } = useTranslation();
  const { user, isMine } = getCommentAuthor(props.target, props.members);
  const name = makeTextHighlight(plainText(getUserDisplayName(user)));
  return (
    <ReplyBanner
      text={
        isMine ? t('title_comment_announcement_reply_myself') : t('title_comment_announcement_replying').format(name)
      }
    >
      <MyPrimaryTextButton title={t('btn_app_cancel')} onPress={props.onCancel} />
    </ReplyBanner>
  );
}

/** The bar below a post or vote in which comments are written. Its screen keeps it above the keyboard. */
export function CommentInputComponent(props: CommentInputProps) {
  const { eventId, groupId, onCommentPress, isLiked, onLikePressed, ref } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const members = useMembers(groupId);
  const isInFront = useIsInFront();
  const input = useRef<TextInput>(null);
  const [{ draft, target, isSending }, changeWriting] = useDraft(`COMMENT_${eventId}`, commentDraft);
  const [isHidden, setIsHidden] = useState(false);
  useCommentKeyboard();

  useImperativeHandle(ref, () => ({
    show: () => void setTimeout(() => input.current?.focus(), FOCUS_DELAY),
    dismiss: keyboard.dismiss,
  }));

  // The bars of screens further down the stack hear these events too.
  useEmitter(CommentInputEvent.HIDE, () => isInFront() && setIsHidden(true));
  useEmitter(CommentInputEvent.SHOW, () => isInFront() && setIsHidden(false));
  useEmitter(EmitEventConstant.REPLY_COMMENT, comment => {
    if (isSending || !isInFront() || isOfMapPost(comment)) return;
    changeWriting(now => ({ draft: startReply(now.draft, comment, members), target: comment }));
  });

  const cancel = () => isSending || changeWriting(() => NOTHING);
  const canSend = draft.text.trim() !== '' && !isSending;
  const send = async () => {
    const { text, tagUserIds } = toStoredComment(draft);
    keyboard.dismiss();
    changeWriting(now => ({ ...now, isSending: true }));
    const isSent = await onCommentPress(text, target?.quote_id || target?.id, tagUserIds, target?.id);
    changeWriting(now => (isSent ? NOTHING : { ...now, isSending: false }));
  };
  const pick = (member: GroupMember) => {
    changeWriting(now => ({ ...now, draft: pickMention(now.draft, member) }));
    input.current?.focus();
  };

  if (isHidden) return null;
  return (
    <View style={{ backgroundColor: color.background.primary }}>
      <MentionCandidates candidates={isSending ? [] : getCandidates(draft, members)} onPick={pick} />
      <CommentBar
        banner={target && <Answering target={target} members={members} onCancel={cancel} />}
        canSend={canSend}
        onSend={() => void send()}
      >
        {onLikePressed && (
          <PostAction
            aria-label={t('label_app_like')}
            aria-pressed={!!isLiked}
            Icon={isLiked ? LikedIcon : NotLikedIcon}
            fillColor={isLiked ? color.primary : undefined}
            onPressed={onLikePressed}
          />
        )}
        <CommentField
          ref={input}
          draft={draft}
          editable={!isSending}
          onChange={changed => changeWriting(now => ({ ...now, draft: changed }))}
        />
      </CommentBar>
    </View>
  );
}
