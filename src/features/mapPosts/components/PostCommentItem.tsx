/*
 * Draws a comment and, by rendering itself for each reply id, the replies below it. Comments and
 * reply lists are looked up by id through hooks, so a parent passes only ids. Answering isn't done
 * here: an event carries the comment to the bar that writes the answer. Deleting, reporting and
 * loading further replies are handed to other functions, and what they change comes back through
 * the hooks.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import type { MapPostComment } from '@/core/network/answers/map';
import { isMe } from '@/core/storage/signInKeys';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { formatNumber } from '@/core/utils/number';
import { getPostAction } from '@/features/map/components/postLabels';
import { MapPostAction } from '@/features/map/constants/posts';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { ReportType } from '@/features/support/constants/reportType';
import { confirmDeleteComment, fetchMoreReplies } from '../data/comments';
import { countHiddenReplies } from '../functions/countHiddenReplies';
import { useComment, useCommentList } from '../hooks/useComments';
import { POST_AVATAR, UserPostView } from './UserPostView';

interface PostCommentItemProps {
  postId: string;
  commentId: string;
  /** True for a top-level comment, whose body stands under its author's name. */
  needSpacing: boolean;
  canReply?: boolean;
}

const REPLY_TEXT: TextKey = 'btn_album_post_reply';

/**
 * The post's id is laid over the comment's own post_id, because the comment bar ignores an event
 * whose post_id isn't that of its post. Guests are asked to sign in first.
 */
const reply = (postId: string, comment: MapPostComment) =>
  requireLoginAndRun(() => myEmitter.emit(EmitEventConstant.REPLY_COMMENT, { ...comment, post_id: postId }));

function openMenu(title: string, postId: string, comment: MapPostComment) {
  const { id, quote_id, creator } = comment;
  // A comment without a creator counts as someone else's, so it can be reported but not deleted.
  const isOwn = !!creator && isMe(creator.id);
  // The menu has an answer entry and one more: delete for one's own comment, report for another's.
  // An action for which getPostAction has no entry is dropped from the list below.
  const actions = [MapPostAction.REPLY, isOwn ? MapPostAction.DELETE : MapPostAction.REPORT];
  openActionSheet({
    title,
    datas: actions.flatMap(action => getPostAction(action) ?? []),
    // Entries are told apart by id, and a call without an entry does nothing.
    onPress(entry) {
      if (entry?.id === MapPostAction.REPLY) reply(postId, comment);
      // For a reply, quote_id names the comment it stands under, and it goes along with the id of
      // the reply itself.
      if (entry?.id === MapPostAction.DELETE) confirmDeleteComment({ post_id: postId, comment_id: id, quote_id });
      if (entry?.id === MapPostAction.REPORT)
        openModal(ModalName.REPORT, { reportId: id, reportType: ReportType.MAP_COMMENT_REPORT });
    },
  });
}

/** A comment with its replies. */
export function PostCommentItem({ postId, commentId, needSpacing, canReply = true }: PostCommentItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const comment = useComment(commentId);
  const time = useTimeAgo(comment?.updated_at);
  // A list that isn't there yet counts as empty, so no replies are drawn and the number shown is
  // 0.
  const replyIds = useCommentList(commentId) ?? [];
  // Set only on an answer to another comment; the name of the person answered then stands above
  // the text.
  const answered = comment?.reply_to?.creator;
  const answeredName = useDisplayName(answered);
  // A list may still hold the id of a comment that can't be found, and that item is then skipped.
  // The hooks above must run first, which is why they allow for a missing comment.
  if (!comment) return null;

  // Needs the number of replies already drawn to tell how many are left. If 3 are left, the button
  // below names 3 and loads more; at 0 it disappears.
  const hidden = countHiddenReplies(comment, replyIds.length);
  // Replies are drawn within the body of their parent and with needSpacing false. Only the
  // top-level comment therefore indents, and deeper replies don't move further to the side. The
  // recursion ends at a comment without reply ids.
  return (
    <View style={styles.comment}>
      <UserPostView
        user={comment.creator}
        rightComponent={<Ellipsis size={normalize(20)} color={color.interface[60]} />}
        onRightPressed={() => requireLoginAndRun(() => openMenu(t('title_post_action'), postId, comment))}
      />
      <View style={needSpacing && styles.indented}>
        {answered && (
          <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: color.secondary }}>
            {answeredName}
          </MyTextMediumSm>
        )}
        {!!comment.content && <MyTextSm style={styles.text}>{comment.content}</MyTextSm>}
        <View style={styles.facts}>
          <MyTextXsGray>{time}</MyTextXsGray>
          {canReply && (
            <MyPrimaryTextButton
              title={t(REPLY_TEXT)}
              styleTitle={styles.reply}
              onPress={() => reply(postId, comment)}
            />
          )}
        </View>
        {replyIds.map(id => (
          <PostCommentItem key={id} postId={postId} commentId={id} needSpacing={false} />
        ))}
        {hidden > 0 && (
          <MyPrimaryTextButton
            title={t('btn_map_post_view_more').format(formatNumber(hidden))}
            style={styles.more}
            onPress={() => void fetchMoreReplies(postId, commentId)}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The indent is the avatar's width plus the small gap, so it has to follow POST_AVATAR if that
 * changes.
 */
const styles = StyleSheet.create({
  comment: { paddingTop: Spacing.xs },
  indented: { paddingStart: POST_AVATAR + Spacing.xs },
  text: { lineHeight: normalize(20) },
  facts: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginTop: Spacing.xxs },
  reply: { fontSize: FontSizes.xs },
  more: { alignSelf: 'flex-start', paddingVertical: Spacing.xs },
});
