/*
 * Draws the top of the friends screen: a title row with three ways to look for people, a strip of
 * suggestions for signed-in people, and the row of tabs. The chosen tab isn't kept here: it comes
 * in as a prop, a press goes out through the callback, and the highlight moves once the parent
 * passes the new value back. The same value goes to the people search when that is opened. The
 * tabs come from the hook that also feeds the pages, so both show the same kinds in the same
 * order.
 */
import type { LucideIcon } from 'lucide-react-native';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Ban from 'lucide-react-native/icons/ban';
import MapPin from 'lucide-react-native/icons/map-pin';
import ScanLine from 'lucide-react-native/icons/scan-line';
import Search from 'lucide-react-native/icons/search';
import Send from 'lucide-react-native/icons/send';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { goBack } from '@/core/navigation/navigation';
import { useAuth } from '@/core/store/useAuth';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { MyTextBold, MyTextMediumSm, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { useFriendBadge } from '@/features/chat/hooks/useMainBadge';
import { openScanner } from '@/features/qr/data/openScanner';
import { SEARCH_TAB } from '../constants/searchTab';
import { openPeopleNearby } from '../data/openPeopleNearby';
import { openPeopleSearch } from '../data/openPeopleSearch';
import { useFriendTab } from '../hooks/useFriendTab';
import { usePositionReport } from '../hooks/usePositionReport';
import { FriendSuggestionComponent } from './FriendSuggestionComponent';

/**
 * Taken from what the hook returns, so a kind of tab added there also has to get an icon below
 * before the code compiles.
 */
type FriendTab = ReturnType<typeof useFriendTab>['filterTabs'][number]['type'];

/**
 * As a Record over the tab kinds, the table must have an entry for each of them, and Pill can look
 * up its icon without a fallback.
 */
const icons: Record<FriendTab, LucideIcon> = {
  [SEARCH_TAB.FRIENDS]: UsersRound,
  [SEARCH_TAB.ACCEPTED]: UserRoundPlus,
  [SEARCH_TAB.SENDED]: Send,
  [SEARCH_TAB.BLOCKS]: Ban,
};

interface EntryProps {
  Icon: LucideIcon;
  caption: string;
  onPress: () => void;
}

/**
 * One icon with a caption under it. The press goes through requireLoginAndRun, so callers hand
 * over the bare action and needn't think of guests themselves.
 */
function Entry({ Icon, caption, onPress }: EntryProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity style={styles.entry} onPress={() => requireLoginAndRun(onPress)}>
      <Icon size={normalize(22)} color={color.text[100]} />
      <MyTextXxsGray numberOfLines={1}>{caption}</MyTextXxsGray>
    </MyTouchableOpacity>
  );
}

/** A tab, which counts the requests that wait for an answer. */
function Pill({ type, name, isSelected }: { type: FriendTab; name: string; isSelected: boolean }) {
  // Colours follow the selection: the chosen tab is filled with the primary colour and takes its
  // contrast colour for icon and name, while the others stay grey.
  const { color } = useTheme();
  // Hooks can't be called conditionally, so each pill reads the count, though it is drawn only on
  // the ACCEPTED tab and only above zero. With 3 requests that tab gets a badge and the others
  // none; with 0 no tab has one.
  const requests = useFriendBadge();
  const Icon = icons[type];
  // One tint for both icon and name, so that the two can't drift apart.
  const tint = isSelected ? color.primaryContrast : color.text[80];
  return (
    <View style={[styles.pill, { backgroundColor: isSelected ? color.primary : color.interface[20] }]}>
      <Icon size={normalize(16)} color={tint} />
      <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: tint }}>
        {name}
      </MyTextMediumSm>
      {type === SEARCH_TAB.ACCEPTED && requests > 0 && <MyBadge badge={formatMaxNumber(requests)} />}
    </View>
  );
}

interface FriendSearchHeaderProps {
  selected: SEARCH_TAB;
  /**
   * The parent has to store the tab and pass it back as `selected`; otherwise a press changes
   * nothing here.
   */
  onSelect: (tab: SEARCH_TAB) => void;
  /** Not for the tab, which nothing lies beneath. */
  canGoBack: boolean;
}

/** Ways to find people, suggestions, and the tabs of the pages below. */
export function FriendSearchHeader({ selected, onSelect, canGoBack }: FriendSearchHeaderProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The order of this list is the order of the tabs, and the pages find their position by it.
  const { filterTabs } = useFriendTab();
  // Decides whether the suggestions are mounted at all, so for a guest their hook doesn't run and
  // nothing is fetched by it.
  const isSignedIn = useAuth();
  // Called for its effect alone; it runs for as long as the header is mounted.
  usePositionReport();

  return (
    <>
      <View style={styles.title}>
        {canGoBack && (
          <MyIconButton
            aria-label={t('label_app_back')}
            icon={<ArrowLeft size={normalize(24)} color={color.text[100]} />}
            onPress={goBack}
          />
        )}
        <MyTextBold role="heading" numberOfLines={1} style={styles.name}>
          {t('title_friend_friend')}
        </MyTextBold>
        <Entry Icon={Search} caption={t('title_app_search')} onPress={() => openPeopleSearch(selected)} />
        <Entry Icon={MapPin} caption={t('title_friend_nearby')} onPress={openPeopleNearby} />
        <Entry Icon={ScanLine} caption={t('title_search_friend_scan_qr')} onPress={openScanner} />
      </View>
      {isSignedIn && <FriendSuggestionComponent />}
      <MyTabView
        filterTags={filterTabs}
        filterTag={selected}
        onTabPress={type => onSelect(type as SEARCH_TAB)}
        isFixed={false}
        showIndicator={false}
        tabSpacing={Spacing.xs}
        contentContainerStyle={styles.tabs}
        renderTab={(tab, isSelected) => <Pill type={tab.type} name={tab.name} isSelected={isSelected} />}
      />
    </>
  );
}

/**
 * The name takes the width which the entries leave, and long captions stop at the entry's greatest
 * width. A pill's radius is half of its least height, 18 of 36, which makes its ends round.
 */
const styles = StyleSheet.create({
  title: {
    minHeight: normalize(54),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    paddingStart: Spacing.md,
    paddingEnd: Spacing.xs,
  },
  name: { flex: 1, fontSize: FontSizes.xl },
  entry: { minWidth: normalize(48), maxWidth: normalize(100), alignItems: 'center', gap: 2, padding: Spacing.xxs },
  tabs: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  pill: {
    minHeight: normalize(36),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(18),
  },
});
