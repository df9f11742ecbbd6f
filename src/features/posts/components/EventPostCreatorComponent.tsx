/*
 * Renders the head of a post (avatar, name, age and view count) or a whole comment, depending on
 * `isShowMore`. Only an explicit `false` selects the post's line, so a caller that leaves the prop
 * out gets a comment and must pass `comment` and `members`. Both variants share the avatar, the
 * name line and the styles but are separate components, because each calls its own set of hooks.
 * No state is kept here: presses go to the caller, except one on a mention, which opens that
 * person's profile directly.
 */
import Clock from 'lucide-react-native/icons/clock';
import Eye from 'lucide-react-native/icons/eye';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { CommentRecord } from '@/core/network/answers/posts';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { CommentText } from '@/core/ui/text/secondaryTexts';
import { MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { DateInput } from '@/core/utils/dates';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { findCommentMentions } from '@/features/chat/functions/mentions';
import { useMentioned } from '@/features/chat/hooks/useMentioned';
import type { NamedUser } from '@/features/people/functions/userDisplayName';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { openProfileOf } from '../data/openProfileOf';
import { IconText } from './IconText';
import { MoreButton } from './MoreButton';
import { PinnedAvatar } from './PinnedAvatar';

type User = (NamedUser & { avatar?: string | null }) | null;

/**
 * The literal `false` makes this the distinguishing member of the props union. Without it
 * TypeScript couldn't narrow the props, and `event` and `comment` could be mixed up.
 */
interface PostAuthorProps {
  isShowMore: false;
  user?: User;
  creatTime?: DateInput;
  event: { total_views?: number | null };
}

interface CommentRowProps {
  isShowMore?: true;
  user?: User;
  comment: CommentRecord;
  /** Those who can be mentioned. */
  members: readonly GroupMember[];
  /**
   * This and `onReply` may be left out, but their buttons are drawn all the same, so a row without
   * handlers still shows both controls.
   */
  onMorePress?: () => void;
  onReply?: () => void;
  isPin?: boolean;
}

/**
 * A component rather than a helper function, since `useDisplayName` is a hook and has to run
 * within a render of its own.
 */
const Name = ({ user }: { user?: User }) => (
  <MyTextBoldSm autolink={false} numberOfLines={1} style={styles.name}>
    {useDisplayName(user)}
  </MyTextBoldSm>
);

function PostAuthor({ user, creatTime, event }: PostAuthorProps) {
  const { t } = useTranslation();
  const time = useTimeAgo(creatTime);
  return (
    <View style={styles.line}>
      <PinnedAvatar user={user} size={normalize(40)} />
      <View style={styles.beside}>
        <Name user={user} />
        <View style={styles.facts}>
          <IconText icon={Clock} text={time} />
          <IconText icon={Eye} text={t('title_post_list_total_views').format(event.total_views ?? 0)} />
        </View>
      </View>
    </View>
  );
}

function CommentRow({ user, comment, members, onMorePress, onReply, isPin }: CommentRowProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The age is counted from the last update, not from the creation, so whatever moves `updated_at`
  // also makes the comment look newer.
  const time = useTimeAgo(comment.updated_at);
  // A comment without tags may carry null here. The empty list lets the lookup and the
  // highlighting below run without a special case.
  const mentionedIds = comment.tag_user_ids ?? [];
  // The result may be undefined or lack some of the ids. A press on such a mention falls back to a
  // bare `{ id }`, so `openProfileOf` is still called with the id that was pressed.
  const mentioned = useMentioned(mentionedIds, members);
  return (
    <View style={styles.comment}>
      <PinnedAvatar user={user} size={normalize(32)} isPinned={isPin} />
      <View style={styles.beside}>
        <View style={styles.line}>
          <Name user={user} />
          <MoreButton onPress={onMorePress} />
        </View>
        <CommentText
          mentions={findCommentMentions(mentionedIds, mentioned)}
          mentionHighlight={color.secondary}
          onMentionPress={id => openProfileOf(mentioned?.find(person => person.id === id) ?? { id }, members)}
        >
          {comment.content?.content}
        </CommentText>
        <View style={styles.facts}>
          <MyTextXsGray>{time}</MyTextXsGray>
          <MyPrimaryTextButton title={t('menu_post_reply')} styleTitle={styles.reply} onPress={onReply} />
        </View>
      </View>
    </View>
  );
}

/** One comment with its author; with `isShowMore={false}`, the author's line of a post. */
export const EventPostCreatorComponent = (props: PostAuthorProps | CommentRowProps) =>
  props.isShowMore === false ? <PostAuthor {...props} /> : <CommentRow {...props} />;

/**
 * `name` both grows and shrinks: in a comment's first line it pushes the options button to the far
 * end, and a long name is cut to one line instead of pushing that button out.
 */
const styles = StyleSheet.create({
  comment: { flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  beside: { flex: 1 },
  name: { flexGrow: 1, flexShrink: 1 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginTop: Spacing.xxxs },
  reply: { fontSize: FontSizes.xs },
});
