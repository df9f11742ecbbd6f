/*
 * Shows whether the person likes a post and how many do, and calls likePost with the post's id on
 * a tap. It keeps no state of its own: icon, colour and count follow the post that is passed in.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapPost } from '@/core/network/answers/map';
import { PostAction } from '@/core/ui/buttons/PostAction';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { likePost } from '@/features/map/data/changePost';
import { LikedIcon, NotLikedIcon } from '@/features/posts/components/likeIcons';

interface PostLikeButtonProps {
  post: Pick<MapPost, 'id' | 'is_like' | 'total_likes'>;
  /**
   * When false, the total given to PostAction is 0, the same as for a post whose total is missing.
   */
  hasCount?: boolean;
}

export function PostLikeButton({ post: { id, is_like, total_likes }, hasCount = true }: PostLikeButtonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <PostAction
      aria-label={t('label_app_like')}
      aria-pressed={!!is_like}
      Icon={is_like ? LikedIcon : NotLikedIcon}
      fillColor={is_like ? color.accents.primary : undefined}
      total={hasCount ? (total_likes ?? 0) : 0}
      onPressed={() => likePost(id)}
    />
  );
}
