import { useScrollToTop } from '@react-navigation/native';
import Bell from 'lucide-react-native/icons/bell';
import Settings from 'lucide-react-native/icons/settings';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import { useRef, type ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyBannerAds } from '@/core/ui/ads/MyBannerAds';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { useHeaderAnimation } from '@/core/ui/headers/useHeaderAnimation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { getInt } from '@/core/utils/values';
import { AppLogo } from '@/features/account/components/AppLogo';
import { useMainBadge } from '@/features/chat/hooks/useMainBadge';
import { ActionItem } from '@/features/friends/components/ActionItem';
import { MyProfile3D } from '@/features/friends/components/MyProfile3D';
import { EFollowTab } from '@/features/friends/constants/followTab';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { AlbumFeatureButton } from '@/features/mapPosts/components/AlbumFeatureButton';
import { isShowShoppingMall, openShoppingMall } from '@/features/shoppingMall/data/shoppingMall';
import { IntroduceCompany } from './IntroduceCompany';
import { MoreFeature, MoreFeatureType } from './MoreFeature';

const ICON_SIZE = normalize(24);

const grid = [
  [MoreFeatureType.SHOPPING, MoreFeatureType.MY_SELLING],
  [MoreFeatureType.WALLET, MoreFeatureType.GIFT],
  [MoreFeatureType.PLANER, MoreFeatureType.BUSINESS_CARD],
  [MoreFeatureType.ADDRESS, MoreFeatureType.ADVERTISEMENT],
] as const;

function HeaderButton({ label, onPress, children }: { label: string; onPress: () => void; children: ReactNode }) {
  return (
    <MyTouchableOpacity aria-label={label} style={styles.headerButton} onPress={onPress}>
      {children}
    </MyTouchableOpacity>
  );
}

/** Replaces the header's side touchable with a plain view, because buttons can't be nested. */
const HeaderSide = ({ style, children }: ViewProps) => <View style={style}>{children}</View>;

function HeaderButtons({ shoppingMall, unseen }: { shoppingMall?: Record<string, unknown>; unseen: number }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const icon = { size: ICON_SIZE, color: color.text[80], strokeWidth: 1.8 };
  return (
    <View style={styles.headerButtons}>
      {isShowShoppingMall(shoppingMall) && (
        <HeaderButton label={t('label_chat_shopping_mall')} onPress={() => openShoppingMall(shoppingMall)}>
          <ShoppingBag {...icon} />
        </HeaderButton>
      )}
      <HeaderButton label={t('title_notification')} onPress={() => navigate(ScreenConstant.NOTIFICATIONS_SCREEN)}>
        <Bell {...icon} />
        {unseen > 0 && <MyBadge badge={formatMaxNumber(unseen)} style={styles.badge} />}
      </HeaderButton>
      <HeaderButton label={t('title_setting')} onPress={() => navigate(ScreenConstant.SETTING)}>
        <Settings {...icon} />
      </HeaderButton>
    </View>
  );
}

/** The user's hub: profile, albums, followers, and links to everything without a tab. */
export function PersonalHub() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profile } = useProfile(undefined, false);
  const unseen = getInt(useMainBadge().notificationBadge);
  const { onScrollHandler, renderHeader } = useHeaderAnimation();
  const page = useRef<Animated.ScrollView>(null);
  useScrollToTop(page as never);

  const card = [styles.card, { backgroundColor: color.interface[0], borderColor: color.interface[30] }];
  const icon = { size: ICON_SIZE, color: color.text[80], strokeWidth: 1.6 };
  const follow = (screenTab: number) => () =>
    navigate(ScreenConstant.FOLLOW_SCREEN, { screenTab, userId: profile?.user?.id });

  return (
    <View style={[styles.page, { backgroundColor: color.interface[0] }]}>
      <Animated.ScrollView
        ref={page}
        scrollEventThrottle={16}
        onScroll={onScrollHandler}
        style={{ backgroundColor: color.line }}
      >
        <MyProfile3D profile={profile} />
        <View style={styles.content}>
          <AlbumFeatureButton />
          <View style={[card, styles.row]}>
            <ActionItem
              icon={<UserRoundCheck {...icon} />}
              count={profile && getInt(profile.total_follower)}
              title={t('title_member_profile_follower')}
              onPress={follow(EFollowTab.FOLLOWER)}
            />
            <ActionItem
              icon={<UserRoundPlus {...icon} />}
              count={profile && getInt(profile.total_followee)}
              title={t('title_member_profile_following')}
              onPress={follow(EFollowTab.FOLLOWING)}
            />
          </View>
          <View style={[card, styles.grid]}>
            {grid.map(([left, right]) => (
              <View key={left} style={styles.row}>
                <MoreFeature type={left} />
                <MoreFeature type={right} />
              </View>
            ))}
          </View>
          <MyBannerAds />
          <IntroduceCompany />
        </View>
      </Animated.ScrollView>
      {renderHeader({
        title: t('title_more'),
        needShortenTitle: false,
        titleIcon: <AppLogo size={normalize(20)} />,
        disableLogoPress: true,
        hideLeftComponent: true,
        TouchableComponent: HeaderSide,
        rightCustomComponent: <HeaderButtons shoppingMall={profile?.shopping_mall} unseen={unseen} />,
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: Spacing.md, paddingBottom: Spacing.xsl, gap: Spacing.md },
  row: { flexDirection: 'row' },
  card: { borderWidth: 1, borderRadius: 8 },
  grid: { padding: Spacing.xxs },
  headerButtons: { flexDirection: 'row' },
  headerButton: { width: normalize(44), height: normalize(44), alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', top: 2, right: 0 },
});
