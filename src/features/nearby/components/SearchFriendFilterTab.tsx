import ChevronDown from 'lucide-react-native/icons/chevron-down';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { FilterKind, FriendFilterType, PeopleFilter } from '../constants/peopleFilter';
import { chooseFilter, type ApplyFilter } from '../data/chooseFilter';
import { describeFilter } from '../functions/filterChoices';

const TITLES: Record<FilterKind, TextKey> = {
  GENDER: 'title_search_friend_nearby_gender',
  DISTANCE: 'title_search_friend_nearby_distance',
  NATIONAL: 'title_search_friend_nearby_national',
  TARGET_LANGUAGE: 'title_search_friend_nearby_target_language',
};

export const FILTER_KINDS = Object.keys(TITLES) as FilterKind[];

interface ChipProps {
  title: string;
  isFiltering?: boolean;
  Icon: typeof ChevronDown;
  onPress: () => void;
}

function Chip({ title, isFiltering, Icon, onPress }: ChipProps) {
  const { color } = useTheme();
  const tint = isFiltering ? color.primary : color.text[80];
  const look = {
    borderColor: isFiltering ? color.primary : color.interface[30],
    backgroundColor: isFiltering ? color.primaryLight : color.background.primary,
  };
  return (
    <MyTouchableOpacity aria-pressed={isFiltering} onPress={onPress} style={[styles.chip, look]}>
      <MyTextMediumXs autolink={false} numberOfLines={1} style={[styles.title, { color: tint }]}>
        {title}
      </MyTextMediumXs>
      <Icon size={normalize(14)} color={tint} />
    </MyTouchableOpacity>
  );
}

interface FilterTabProps {
  /** Called once at first, and after each change. */
  onFilterChanged: (filter: PeopleFilter) => void;
  ignoreList?: readonly FriendFilterType[];
  style?: StyleProp<ViewStyle>;
}

/** Narrows a search for people around a place. It starts anew with each screen. */
export function SearchFriendFilterTab({ onFilterChanged, ignoreList, style }: FilterTabProps) {
  const { t } = useTranslation();
  const [filter, setFilter] = useState<PeopleFilter>({});
  const apply: ApplyFilter = (kind, value) => setFilter(held => ({ ...held, [kind]: value }));
  const report = useEffectEvent(onFilterChanged);
  useEffect(() => report(filter), [filter]);

  const openAll = () =>
    navigate(ScreenConstant.FILTER_SEARCHING_FRIEND_SCREEN, { filter, ignoreList, callback: apply });
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row} style={style}>
      <Chip title={t('title_search_friend_nearby_filter')} Icon={SlidersHorizontal} onPress={openAll} />
      {FILTER_KINDS.filter(kind => !ignoreList?.includes(kind)).map(kind => {
        const chosen = describeFilter(kind, filter, t);
        return (
          <Chip
            key={kind}
            title={chosen ?? t(TITLES[kind])}
            isFiltering={!!chosen}
            Icon={ChevronDown}
            onPress={() => chooseFilter(kind, filter, t, apply)}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { gap: Spacing.xxs, paddingHorizontal: Spacing.md },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: normalize(34),
    maxWidth: normalize(200),
    paddingHorizontal: Spacing.sm,
    borderWidth: LineSizes.xs,
    borderRadius: normalize(17),
  },
  title: { flexShrink: 1 },
});
