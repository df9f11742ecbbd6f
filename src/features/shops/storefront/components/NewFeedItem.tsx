/*
 * Renders a customer's review as a card: the author with a menu on top, then the business, stars,
 * text, pictures, an optional reply and a footer for likes. Who may do what depends on three facts
 * combined in each part: whether the author is a normal user, whether the review is one's own, and
 * `can_action`. The card creates a single edit action and hands it to both the menu and the
 * pencil, so the two lead to the same screen. Likes are read from `item`, with no local copy.
 */
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { UserRecord } from '@/core/network/answers/profiles';
import { useAppSelector } from '@/core/store/store';
import { useActionCheckAuth, useAuth } from '@/core/store/useAuth';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { StarRating } from '@/core/ui/controls/StarRating';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { TitleNumberStar } from '@/core/ui/text/secondaryTexts';
import { MyDateText, MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { correctUserSelector, isMeSelector } from '@/features/account/data/authSelectors';
import { isNormalUser } from '@/features/people/functions/normalUser';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { CardSurface } from '@/features/posts/components/CardSurface';
import { LikedIcon, NotLikedIcon } from '@/features/posts/components/likeIcons';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { ReportType } from '@/features/support/constants/reportType';
import { likeReview, showModalActionReview } from '../data/reviewActions';
import { renderTextLikeAction, type ReviewItem } from '../functions/reviews';
import { renderNumberStar } from '../functions/shopTexts';
import { BusinessReplyComponent, BusinessReviewComponent, PreviewImagesHorizontal } from './reviewParts';

interface ThreeDotMenuProps {
  item: ReviewItem;
  /** Whether its author still has an account. */
  normalUser: boolean;
  isMe: boolean;
  /**
   * Matters for one's own review alone. Other people's reviews can be reported whatever it says.
   */
  canAction?: boolean | null;
  onUpdateReview: () => void;
  /** Seen by the business: it can only report. */
  isBusiness?: boolean;
  /**
   * Passed on to the report. The feed's own cards leave it out.
   */
  businessId?: string;
  style?: StyleProp<ViewStyle>;
}

/** Lets authors edit or delete their review, and everybody else report it. */
export function ThreeDotMenuComponent(props: ThreeDotMenuProps) {
  const { item, isMe, isBusiness = false, businessId } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const whenSignedIn = useActionCheckAuth();
  // For example, one's own review with `canAction` null has no menu, while somebody else's with
  // the same value has one. This check has to stay below the hooks, which must run on each render.
  if (!props.normalUser || (isMe && !props.canAction)) return null;
  const report = () =>
    openModal(ModalName.REPORT, { reportType: ReportType.REVIEW_REPORT, reportId: item.id, businessId });
  // `isBusiness` is tested first, so a business gets the report even for a review that is its own.
  // Reporting goes through `whenSignedIn`, while the author's menu opens directly.
  const press = () => (isBusiness || !isMe ? whenSignedIn(report) : showModalActionReview(item, props.onUpdateReview));
  return (
    <MyTouchableOpacity aria-label={t('label_media_more')} hitSlop={hitSlop} onPress={press} style={props.style}>
      <EllipsisVertical size={normalize(20)} color={color.text[60]} />
    </MyTouchableOpacity>
  );
}

/**
 * Stands in for a missing user, so the selector still gets an object. Being a constant, it is the
 * same one on each render.
 */
const NOBODY: Partial<UserRecord> = {};

/**
 * Shows the avatar, name and age of the review, with the menu at the end. `useTimeAgo` is called
 * inside the markup but is still a hook, so that line must not be moved into a condition.
 */
function Author({ item, isMe, onEdit }: { item: ReviewItem; isMe: boolean; onEdit: () => void }) {
  // Name and avatar come from the selector's result, whereas the link to the profile uses the id
  // in the review itself.
  const author = useAppSelector(correctUserSelector(item.user ?? NOBODY));
  // Governs two things at once: without a normal user the profile cannot be opened and the menu is
  // gone.
  const isThere = isNormalUser(item.user);
  return (
    <View style={styles.row}>
      <MyTouchableOpacity
        disabled={!isThere}
        onPress={() => openShopScreen('USER_INFORMATION_FEED_SCREEN', { uid: item.user?.id })}
        style={styles.author}
      >
        <MyAvatar source={getPhotoUrl(author.avatar)} size={normalize(40)} />
        <View style={styles.fill}>
          <MyTextMediumSm autolink={false} numberOfLines={1}>
            {getUserDisplayName(author)}
          </MyTextMediumSm>
          <MyDateText>{useTimeAgo(item.created_at)}</MyDateText>
        </View>
      </MyTouchableOpacity>
      <ThreeDotMenuComponent
        item={item}
        normalUser={isThere}
        isMe={isMe}
        canAction={item.can_action}
        onUpdateReview={onEdit}
      />
    </View>
  );
}

/**
 * Holds the like switch, the text about likes and, for one's own editable review, the pencil.
 * Liking is disabled when the author is not a normal user, though the count stays visible.
 */
function Footer({ item, isMe, onEdit }: { item: ReviewItem; isMe: boolean; onEdit: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Affects just the wording of the like text. The press itself is handed to `whenSignedIn`.
  const isSignedIn = useAuth();
  const whenSignedIn = useActionCheckAuth();
  // A review without like data counts as 0 likes and not liked by the user.
  const count = item.like_data?.like ?? 0;
  // Also the basis of the press, which sends the opposite as the wanted state: on a liked review
  // `likeReview` gets false. The switch turns once a changed `item` arrives.
  const isLikedByMe = !!item.like_data?.include_my_like;
  // The capital letter is needed, because JSX would take a lower-case name for a built-in element.
  const LikeSign = isLikedByMe ? LikedIcon : NotLikedIcon;
  return (
    <View style={styles.row}>
      <MyTouchableOpacity
        role="switch"
        aria-checked={isLikedByMe}
        aria-label={t('label_app_like')}
        disabled={!isNormalUser(item.user)}
        hitSlop={hitSlop}
        onPress={() => whenSignedIn(() => likeReview(item, !isLikedByMe))}
      >
        <LikeSign size={normalize(18)} color={isLikedByMe ? color.accents.primary : color.text[60]} />
      </MyTouchableOpacity>
      <MyTextSm numberOfLines={1} style={[styles.fill, { color: count > 0 ? color.text[100] : color.text[60] }]}>
        {renderTextLikeAction({ isSignedIn, count, isLikedByMe }, t)}
      </MyTextSm>
      {isMe && item.can_action && (
        <MyTouchableOpacity aria-label={t('title_modal_review_edit')} hitSlop={hitSlop} onPress={onEdit}>
          <Pencil size={normalize(18)} color={color.text[60]} />
        </MyTouchableOpacity>
      )}
    </View>
  );
}

/**
 * A non-empty `defaultBusinessAreas` is wrapped into a list of one and replaces the business's
 * areas. Undefined or an empty string leaves them in place.
 */
interface NewFeedItemProps {
  item: ReviewItem;
  /** The category to name for the business, whatever its own are. */
  defaultBusinessAreas?: string;
}

/** A review in a feed. It changes nothing itself: the list hears "ACTION_POST_FEED" and "ACTION_EDIT_REVIEW". */
export function NewFeedItem({ item, defaultBusinessAreas }: NewFeedItemProps) {
  // Worked out once here and passed down, so the menu and the pencil agree on whose review it is.
  const isMe = useAppSelector(isMeSelector(item.user?.id));
  const { business, message, images, reply_message } = item;
  // Sends the whole review along with its id, so the edit screen receives the current content.
  const edit = () => openShopScreen('CREAT_BOOK_RATE_SCREEN', { id: item.id, item });
  // Bound to the whole card. Buttons inside it take their own presses, so a like does not open the
  // business as well.
  const viewBusinessDetail = () => openShopScreen('BUSINESS_CLIENT_DETAIL_SCREEN', { businessId: business?.id });
  return (
    <CardSurface onPress={viewBusinessDetail} style={styles.item}>
      <Author item={item} isMe={isMe} onEdit={edit} />
      <View style={styles.body}>
        <BusinessReviewComponent
          item={item}
          address={business?.address}
          business_areas={defaultBusinessAreas ? [defaultBusinessAreas] : business?.business_areas}
        />
        <View style={styles.stars}>
          <StarRating isDisable rating={item.star_number ?? 0} starSize={normalize(13)} />
          <TitleNumberStar>{renderNumberStar(item.star_number)}</TitleNumberStar>
        </View>
        <MyTextSm>{message}</MyTextSm>
        <PreviewImagesHorizontal images={images} />
        {!!reply_message && <BusinessReplyComponent reply_message={reply_message} />}
        <Footer item={item} isMe={isMe} onEdit={edit} />
      </View>
    </CardSurface>
  );
}

/**
 * `body` is indented by `normalize(50)`, past the avatar of `normalize(40)`, so the review's
 * content starts to the right of the picture.
 */
const styles = StyleSheet.create({
  item: { padding: Spacing.md, gap: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  fill: { flex: 1 },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  stars: { flexDirection: 'row', alignItems: 'center' },
  body: { marginStart: normalize(50), gap: Spacing.xs },
});
