import Ellipsis from 'lucide-react-native/icons/ellipsis';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { PostAction } from '@/core/ui/buttons/PostAction';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { usePost } from '@/features/map/hooks/usePost';
import { CardSurface } from '@/features/posts/components/CardSurface';
import { openPostMenu } from '../data/openPostMenu';
import { canChatWithSeller, ChatWithSeller } from './ChatWithSeller';
import { PostFacts } from './PostFacts';
import { PostLikeButton } from './PostLikeButton';
import { PostPictures } from './PostPictures';
import { StickerMoreInfo } from './StickerMoreInfo';
import { UserPostView } from './UserPostView';

/** A post in the feed. */
export function AlbumPostItem({ postId }: { postId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const post = usePost(postId);
  if (!post) return null;

  const open = (currentId?: string) =>
    navigate(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId, currentId, key: postId });
  return (
    <View style={[styles.card, { backgroundColor: color.background.primary }]}>
      <UserPostView
        user={post.creator}
        bottomComponent={<PostFacts post={post} />}
        rightComponent={<Ellipsis size={normalize(22)} color={color.interface[60]} />}
        onRightPressed={() => requireLoginAndRun(() => openPostMenu(post))}
      />
      <CardSurface style={styles.body} onPress={() => open()}>
        <PostPictures files={post.files ?? []} onPress={open} />
        {!!post.content && <MyText style={styles.text}>{post.content}</MyText>}
        <StickerMoreInfo address={post.address} endDate={post.end_date} />
      </CardSurface>
      <View style={styles.actions}>
        <PostLikeButton post={post} />
        <PostAction
          aria-label={t('title_comment_announcement_action_reply')}
          Icon={MessageCircle}
          total={post.total_comments ?? 0}
          onPressed={() => open()}
        />
        {canChatWithSeller(post) && (
          <View style={styles.end}>
            <ChatWithSeller post={post} />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingTop: Spacing.sm, paddingBottom: Spacing.xs },
  body: { gap: Spacing.sm },
  text: { fontSize: normalize(15), lineHeight: normalize(22) },
  actions: { flexDirection: 'row', alignItems: 'center', gap: Spacing.lg, minHeight: normalize(36) },
  end: { marginStart: 'auto' },
});
