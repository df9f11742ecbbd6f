/*
 * Lists the friends that match a text, as a short preview among other results or as a full page
 * with sorting and a filter. Friends come from useFriendResults in the chosen order, and
 * friendRows then narrows them by the chosen label. The birthday strip is worked out from the same
 * friends but passes by the label. The sort order is saved in the settings, while the label lives
 * only as long as the component.
 */
import ArrowDownUp from 'lucide-react-native/icons/arrow-down-up';
import ListFilter from 'lucide-react-native/icons/list-filter';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getLastFilterFriendType, saveLastFilterFriendType } from '@/core/storage/settings';
import { useAuth } from '@/core/store/useAuth';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { Refresher } from '@/core/ui/lists/Refresher';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { MySection } from '@/core/ui/rows/MySection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useToday } from '@/core/utils/hooks/useClock';
import { formatNumber } from '@/core/utils/number';
import { ProfileType } from '@/features/people/constants/profileType';
import { RELATIONSHIP_TYPES } from '../constants/relationshipTypes';
import { SEARCH_TAB } from '../constants/searchTab';
import { SortType } from '../constants/sortType';
import { fetchProfileAndRequestList } from '../data/fetchProfiles';
import type { ProfileItem } from '../data/observeProfiles';
import { friendRows, haveBirthday } from '../functions/friendResults';
import { useAreRelationsKnown } from '../hooks/useAreRelationsKnown';
import { useFriendResults } from '../hooks/useFriendResults';
import { BirthdayStrip } from './BirthdayStrip';
import { FriendListItemTypeComponent } from './FriendListItemTypeComponent';
import { LetteredList } from './LetteredList';
import { NoFriends } from './NoFriends';
import { relationshipOption } from './relationshipOption';
import { PREVIEW_COUNT, ViewMoreLink } from './ViewMoreLink';

interface FriendResultsProps {
  textSearch?: string;
  /** Shows the first few, and a link to all. */
  needShowMore?: boolean;
}

/**
 * Upper case puts "a" and "A" under one letter. A friend without a first character gets an empty
 * string.
 */
const letterOf = ({ first_character }: ProfileItem) => (first_character ?? '').toUpperCase();

/**
 * Holds the sort order and keeps it beyond the screen. The setting is read once, on the first
 * render, and whatever isn't NAME counts as DATE, including a setting that was never saved.
 */
function useSort() {
  const [sort, setSort] = useState(() => (getLastFilterFriendType() === SortType.NAME ? SortType.NAME : SortType.DATE));
  const change = () => {
    // With two orders a press simply swaps them. The new one is saved as well as set, so that the
    // next mount starts with it.
    const other = sort === SortType.NAME ? SortType.DATE : SortType.NAME;
    saveLastFilterFriendType(other);
    setSort(other);
  };
  // Without "as const" the type would be an array of mixed values, and callers couldn't tell the
  // order from the function.
  return [sort, change] as const;
}

interface TitleProps {
  /** Undefined until all are read. */
  count: number | undefined;
  sort: SortType;
  onSort: () => void;
  label: RELATIONSHIP_TYPES;
  onFilter: (label: RELATIONSHIP_TYPES) => void;
}

/**
 * Opens a sheet of labels with the current one marked. Only the id of the choice is handed on.
 */
const chooseLabel = ({ label, onFilter }: TitleProps, title: string, buttonName: string) =>
  openActionSheet({
    type: MyModalType.RADIO,
    title,
    datas: relationshipOption,
    itemsSelected: relationshipOption.filter(({ id }) => id === label),
    buttonName,
    // The sheet may report no choice, and then the label stays as it was.
    onPress: chosen => chosen && onFilter(chosen.id),
  });

/** How many friends there are, and the buttons that arrange them. */
function Title(props: TitleProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // FRIEND is the label that the screen starts with, so it counts as no filter. Any other fills
  // the button with colour to show that rows may be hidden.
  const isFiltered = props.label !== RELATIONSHIP_TYPES.FRIEND;
  const filterTitle = t('title_profile_relationship_filter');
  const sortName =
    props.sort === SortType.NAME
      ? 'title_contact_friend_list_filter_by_name'
      : 'title_contact_friend_list_filter_by_recently';
  // The heading stays in place without text while the number is unknown, instead of showing one
  // that would still grow.
  return (
    <View style={styles.title}>
      <MyTextBoldSm role="heading" numberOfLines={1} style={globalStyles.fill}>
        {props.count !== undefined && t('title_contact_friend_list_count').format(formatNumber(props.count))}
      </MyTextBoldSm>
      <MyPrimaryTextButton
        title={t(sortName)}
        iconRight={<ArrowDownUp size={normalize(16)} color={color.secondary} />}
        onPress={props.onSort}
      />
      <MyIconButton
        aria-label={filterTitle}
        icon={<ListFilter size={normalize(18)} color={isFiltered ? color.primaryContrast : color.text[80]} />}
        style={[styles.filter, isFiltered && { backgroundColor: color.primary }]}
        onPress={() => chooseLabel(props, filterTitle, t('btn_app_select'))}
      />
    </View>
  );
}

/** The friends whom a text finds, and before them those whose birthday it is. */
export function SearchMemberByFriendsComponent({ textSearch = '', needShowMore }: FriendResultsProps) {
  const { t } = useTranslation();
  const isSignedIn = useAuth();
  const [sort, changeSort] = useSort();
  const { friends, isRead, isComplete } = useFriendResults(textSearch, sort);
  const [label, setLabel] = useState<RELATIONSHIP_TYPES>(RELATIONSHIP_TYPES.FRIEND);
  const areKnown = useAreRelationsKnown();
  const today = useToday();
  // No friends means little until the relations are known, so an empty result waits for them. Only
  // the full page without a text shows loading; a preview or a search shows nothing meanwhile. The
  // hooks must all stay above this line.
  if (!isRead || (friends.length === 0 && !areKnown)) return needShowMore || textSearch ? null : <HomeLoading />;

  // May be shorter than friends, as the label applies here. The counts shown below use friends, so
  // they don't change with the filter.
  const rows = friendRows(friends, label, sort);
  if (rows.length === 0 && textSearch) return null;
  // Passes FRIEND instead of the chosen label, so that choosing a filter doesn't change the
  // birthday strip.
  const celebrating = friendRows(haveBirthday(friends, today), RELATIONSHIP_TYPES.FRIEND, sort);
  // Shared by the preview and the full list, so that a friend looks the same in both.
  const row = (friend: ProfileItem) => (
    <FriendListItemTypeComponent
      profile={friend}
      profileType={ProfileType.FRIEND}
      needShowChat
      isSearching={!!textSearch}
      textSearch={textSearch}
    />
  );
  const birthdays = celebrating.length > 0 && <BirthdayStrip friends={celebrating} />;

  // The preview has no sort or filter buttons, so its label remains FRIEND. With ten matching rows
  // it shows three and the link; with three rows there is no link.
  if (needShowMore) {
    return (
      <View>
        <MyDivider />
        {birthdays}
        <MySection primaryText={t('title_contact_friend_list_count').format(formatNumber(friends.length))} />
        {rows.slice(0, PREVIEW_COUNT).map(friend => (
          <View key={friend.id}>{row(friend)}</View>
        ))}
        {rows.length > PREVIEW_COUNT && <ViewMoreLink tabId={SEARCH_TAB.FRIENDS} />}
      </View>
    );
  }
  // Letters appear only when the list is sorted by name and complete, since they make no sense by
  // date and would shift while friends are still coming in. The text goes into extraData because
  // rows use it though it isn't part of data. An empty list invites to find friends only if there
  // are none at all; if the label has hidden them, it shows the plain empty screen.
  return (
    <View style={globalStyles.fill}>
      <MyDivider />
      <LetteredList
        data={rows}
        extraData={textSearch}
        letterOf={sort === SortType.NAME && isComplete ? letterOf : undefined}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => row(item)}
        ListHeaderComponent={
          <>
            {birthdays}
            <Title
              count={isComplete ? friends.length : undefined}
              sort={sort}
              onSort={changeSort}
              label={label}
              onFilter={setLabel}
            />
          </>
        }
        refreshControl={<Refresher refreshing={false} onRefresh={fetchProfileAndRequestList} />}
        empty={friends.length === 0 ? <NoFriends isSignedIn={isSignedIn} /> : <EmptyScreen />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  title: {
    minHeight: normalize(44),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
  },
  filter: { ...globalStyles.center, width: normalize(32), height: normalize(32), borderRadius: normalize(16) },
});
