import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import { useEffect } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { goBack } from '@/core/navigation/navigation';
import { interactions } from '@/core/platform/interactions';
import { isMe } from '@/core/storage/signInKeys';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { useHeaderAnimation } from '@/core/ui/headers/useHeaderAnimation';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MOBILE_WIDTH, normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog } from '@/core/utils/feedback';
import { MyProfile3D } from '@/features/friends/components/MyProfile3D';
import { ProfileActionComponent } from '@/features/friends/components/ProfileActionComponent';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useBlockFriend } from '@/features/friends/hooks/useBlockFriend';
import { useDeleteFriend } from '@/features/friends/hooks/useDeleteFriend';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { useRelationshipSheet } from '@/features/friends/hooks/useRelationshipSheet';
import { AlbumFeatureButton } from '@/features/mapPosts/components/AlbumFeatureButton';
import { ProfileType } from '@/features/people/constants/profileType';
import { isShowShoppingMall, openShoppingMall } from '@/features/shoppingMall/data/shoppingMall';
import { followFriend, unfollowFriend } from '../data/follow';
import { visitProfile } from '../data/visitProfile';
import { useEditNickname } from '../hooks/useEditNickname';
import { BlockedBand } from './BlockedBand';
import { FollowButton } from './FollowButton';
import { LoadingProfile } from './LoadingProfile';
import { MutualFriends } from './MutualFriends';
import { ProfileRows } from './ProfileRows';
import { RelationBar } from './RelationBar';

const LONGEST_NICKNAME = 15;

/** Replaces the header's side touchables with plain views, because buttons can't be nested. */
const HeaderSide = ({ style, children }: ViewProps) => <View style={style}>{children}</View>;

function Back() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyIconButton
      aria-label={t('label_app_back')}
      icon={<ArrowLeft size={normalize(24)} color={color.interface[80]} />}
      onPress={goBack}
    />
  );
}

function Shop({ profile }: { profile: ProfileItem }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  if (!isShowShoppingMall(profile.shopping_mall)) return null;
  return (
    <MyIconButton
      aria-label={t('label_chat_shopping_mall')}
      icon={<ShoppingBag size={normalize(32)} color={color.text[80]} strokeWidth={1.5} />}
      onPress={() => void openShoppingMall(profile.shopping_mall)}
    />
  );
}

/** In place of somebody who couldn't be looked up. */
const UnknownPerson = (props: { message?: string; onRetry: () => void }) => (
  <TitledScreen title="" hideLine>
    <FailedRequest {...props} />
  </TitledScreen>
);

/** A member's page: their card, and all that the person can do with them. */
export function MemberProfile({ userId }: { userId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { profile, isLoading, error, fetchData } = useProfile(userId);
  const me = useProfile(undefined, false).profile;
  const { onScrollHandler, renderHeader } = useHeaderAnimation();
  const editNickname = useEditNickname(fetchData);
  const openRelationshipSheet = useRelationshipSheet(fetchData);
  const { deleteFriend } = useDeleteFriend();
  const { blockFriend } = useBlockFriend();

  useEffect(
    () =>
      interactions.runAfter(async () => {
        // The card shows how many have looked at it today, this visit included.
        if (await visitProfile(userId)) await fetchProfile(userId);
      }),
    [userId],
  );

  if (isLoading) return <LoadingProfile />;
  if (!profile) return <UnknownPerson message={error} onRetry={() => void fetchData()} />;

  const isMine = isMe(userId);
  const isBlocked = profile.type === ProfileType.BLOCK;
  const isFriend = profile.type === ProfileType.FRIEND;
  const uid = profile.user?.id ?? profile.id;

  const onToggleFollow = () =>
    requireLoginAndRun(async () => {
      await (profile.is_following ? unfollowFriend : followFriend)(profile, me);
      await fetchData();
    });
  const onDeleteFriend = () =>
    showAlertDialog({
      title: t('title_member_profile_delete_friend'),
      buttons: [
        { text: t('btn_alert_dialog_cancel'), style: 'cancel' },
        { text: t('btn_alert_dialog_ok'), onPress: () => void deleteFriend({ uid }).then(fetchData) },
      ],
    });
  const onBlockUser = () =>
    showAlertDialog({
      title: t('title_user_block_user_title'),
      message: t('title_user_block_user_confirm'),
      buttons: [
        { text: t('btn_alert_dialog_cancel'), style: 'cancel' },
        { text: t('btn_alert_dialog_confirm'), onPress: () => void blockFriend({ uid }).then(fetchData) },
      ],
    });

  return (
    <View style={[globalStyles.fill, { backgroundColor: color.interface[0], paddingBottom: bottom }]}>
      <Animated.ScrollView scrollEventThrottle={16} onScroll={onScrollHandler} style={{ backgroundColor: color.line }}>
        <MyProfile3D
          profile={profile}
          onEditNickName={isFriend ? () => editNickname(profile, LONGEST_NICKNAME) : undefined}
          onCreateMessage={fetchData}
        />
        <View style={styles.content}>
          {isBlocked && <BlockedBand />}
          {/* Counted anew: a friend shows more posts than a stranger, and nobody who is blocked shows any. */}
          <AlbumFeatureButton key={`${isFriend} ${isBlocked}`} userId={userId} />
          <ProfileActionComponent userId={profile.id} />
          <MutualFriends userId={userId} profile={profile} />
          <ProfileRows
            profile={profile}
            onEditLabels={() => openRelationshipSheet(profile)}
            onDeleteFriend={onDeleteFriend}
            onBlockUser={onBlockUser}
          />
        </View>
      </Animated.ScrollView>
      <RelationBar profile={profile} onDone={fetchData} />
      {renderHeader({
        title: '',
        hideLine: true,
        TouchableComponent: HeaderSide,
        leftCustomComponent: <Back />,
        rightCustomComponent: (
          <View style={styles.buttons}>
            <Shop profile={profile} />
            {!isMine && !isBlocked && <FollowButton isFollowing={!!profile.is_following} onPress={onToggleFollow} />}
          </View>
        ),
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: MOBILE_WIDTH * 1.3,
    alignSelf: 'center',
    padding: Spacing.md,
    paddingBottom: Spacing.xsl,
    gap: Spacing.md,
  },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
});
