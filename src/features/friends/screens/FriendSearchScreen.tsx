import { useNavigation } from '@react-navigation/native';
import ArrowDownUp from 'lucide-react-native/icons/arrow-down-up';
import ScanLine from 'lucide-react-native/icons/scan-line';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getLastFilterFriendType, saveLastFilterFriendType } from '@/core/storage/settings';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { useAuth } from '@/features/account/hooks/useAuth';
import { openScanner } from '@/features/qr/data/openScanner';
import { FriendRow } from '../components/FriendRow';
import { NoFriends } from '../components/NoFriends';
import { ProfileType } from '../constants/profileType';
import { SortType } from '../constants/sortType';
import { fetchProfileAndRequestList } from '../data/fetchProfiles';
import type { ProfileItem } from '../data/observeProfiles';
import { sortFriends } from '../functions/sortFriends';
import { useProfileList } from '../hooks/useProfileList';

const SORT_NAMES = {
  [SortType.NAME]: 'title_contact_friend_list_filter_by_name',
  [SortType.DATE]: 'title_contact_friend_list_filter_by_recently',
};

function useSort() {
  const [sort, setSort] = useState(() => (getLastFilterFriendType() === SortType.NAME ? SortType.NAME : SortType.DATE));
  const change = () => {
    const other = sort === SortType.NAME ? SortType.DATE : SortType.NAME;
    saveLastFilterFriendType(other);
    setSort(other);
  };
  return [sort, change] as const;
}

interface Heading {
  id: string;
  heading: string;
  onSort?: () => void;
  sort?: SortType;
}

function HeadingRow({ heading, sort, onSort }: Heading) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.heading}>
      <MyTextBoldSm role="heading">{heading}</MyTextBoldSm>
      {sort && (
        <MyPrimaryTextButton
          title={t(SORT_NAMES[sort])}
          icon={<ArrowDownUp size={normalize(14)} color={color.secondary} />}
          onPress={onSort}
        />
      )}
    </View>
  );
}

function FriendsAndRequests() {
  const { t } = useTranslation();
  const [sort, onSort] = useSort();
  const requests = useProfileList({ type: ProfileType.INVITATIONS });
  const friends = useProfileList({ type: ProfileType.FRIEND });
  if (!requests.isRead || !friends.isRead) return <HomeLoading />;

  const rows: (ProfileItem | Heading)[] = [];
  if (requests.profiles.length > 0) {
    rows.push(
      { id: 'requests', heading: t('title_search_friend_list_modal_filter_invite_accepted') },
      ...requests.profiles,
    );
  }
  if (friends.profiles.length > 0) {
    const heading = t('title_contact_friend_list_count').format(formatNumber(friends.profiles.length));
    rows.push({ id: 'friends', heading, sort, onSort }, ...sortFriends(friends.profiles, sort));
  }
  return (
    <MyList
      data={rows}
      keyExtractor={({ id }) => id}
      getItemType={row => ('heading' in row ? 'heading' : row.type!)}
      renderItem={({ item }) => ('heading' in item ? <HeadingRow {...item} /> : <FriendRow profile={item} />)}
      refreshControl={<Refresher refreshing={false} onRefresh={fetchProfileAndRequestList} />}
      empty={<NoFriends isSignedIn />}
    />
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FRIEND_SEARCH_SCREEN]: NoParams;
  }
}

/** Friends and the requests that wait for an answer. A tab, and a screen of its own where somebody is looked for. */
export function FriendSearchScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isSignedIn = useAuth();
  const isTab = useNavigation().getState()?.type === 'tab';
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary, paddingBottom: 0 }}>
      <MyHeader
        title={t('title_friend_friend')}
        showTitleIcon={false}
        hideLeftComponent={isTab}
        rightCustomComponent={<ScanLine size={normalize(24)} color={color.text[100]} />}
        rightLabel={t('title_search_friend_scan_qr')}
        onRightPress={openScanner}
      />
      {isSignedIn ? <FriendsAndRequests /> : <NoFriends isSignedIn={false} />}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  heading: {
    minHeight: normalize(44),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: Spacing.md,
  },
});
