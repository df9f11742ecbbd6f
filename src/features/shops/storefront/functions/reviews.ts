import type { Translate } from '@/core/i18n/i18n';
import type { BusinessModel } from '@/core/network/answers/business';
import type { UserRecord } from '@/core/network/answers/profiles';
import type { ReviewModel } from '@/core/network/answers/reviews';

/** A review as lists for customers have it. */
export type ReviewItem = ReviewModel & {
  user?: UserRecord | null;
  business?: Pick<BusinessModel, 'id' | 'name' | 'avatar' | 'address' | 'business_areas'> | null;
  product?: { name?: string | null; avatar?: string | null } | null;
  like_data?: { like?: number | null; include_my_like?: boolean | null } | null;
  /** Whether its author may still edit or delete it. */
  can_action?: boolean | null;
};

export interface LikeState {
  isSignedIn: boolean;
  count: number;
  isLikedByMe: boolean;
}

export function renderTextLikeAction({ isSignedIn, count, isLikedByMe }: LikeState, t: Translate): string {
  if (count <= 0) return t('title_new_feed_no_like_rate');
  if (!isSignedIn || !isLikedByMe) return t('title_new_feed_number_like_rate').format(count);
  return count === 1 ? t('title_new_feed_you_like_rate') : t('title_new_feed_you_number_like_rate').format(count - 1);
}

/** The review after the person has liked it, or taken that back. A copy: the record may lie in the store. */
export const withMyLike = (review: ReviewItem, isLiked: boolean): ReviewItem => ({
  ...review,
  like_data: { like: (review.like_data?.like ?? 0) + (isLiked ? 1 : -1), include_my_like: isLiked },
});
