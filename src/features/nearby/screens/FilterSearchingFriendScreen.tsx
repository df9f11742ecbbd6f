/*
 * Shows one row for each kind of filter, with its present value, and lets a person change it. The
 * route brings the first filter, the kinds to leave out and a callback. A press hands the kind and
 * the whole filter to chooseFilter, whose choice comes back through apply; that updates this page
 * and tells the caller at the same moment, so there is no button to confirm and nothing to hand
 * over on leaving.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { FILTER_KINDS } from '../components/SearchFriendFilterTab';
import type { FriendFilterType, PeopleFilter } from '../constants/peopleFilter';
import { chooseFilter, type ApplyFilter } from '../data/chooseFilter';
import { describeFilter, getSectionTitle } from '../functions/filterChoices';

/**
 * Merges this screen's parameters into the shared route types, so that the compiler knows them
 * wherever the route is used. It has no effect at run time.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FILTER_SEARCHING_FRIEND_SCREEN]: {
      filter: PeopleFilter;
      ignoreList?: readonly FriendFilterType[];
      /** Gets each change at once, while this screen is still open. */
      callback: ApplyFilter;
    };
  }
}

/** All filters of a search for people on one page. */
export function FilterSearchingFriendScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.FILTER_SEARCHING_FRIEND_SCREEN, 'callback');
  // The route's filter is only the starting value; from then on the page keeps its own copy. The
  // hook stands before the early return because hooks must run in the same order at each render.
  const [filter, setFilter] = useState(params?.filter ?? {});
  if (!params) return null;
  // The caller gets only the kind and its new value and has to merge them itself. The local update
  // builds on the held state rather than on the rendered one, so a second change before the next
  // render doesn't undo the first.
  const apply: ApplyFilter = (kind, value) => {
    setFilter(held => ({ ...held, [kind]: value }));
    params.callback(kind, value);
  };
  return (
    <TitledScreen title={t('title_filter_search')}>
      <ScrollView contentContainerStyle={styles.sections}>
        {FILTER_KINDS.filter(kind => !params.ignoreList?.includes(kind)).map(kind => (
          <View key={kind} style={styles.section}>
            <MyTextBold>{getSectionTitle(kind, t)}</MyTextBold>
            <MyTouchableOpacity
              onPress={() => chooseFilter(kind, filter, t, apply)}
              style={[styles.value, { backgroundColor: color.interface[20] }]}
            >
              <MyTextSm autolink={false} numberOfLines={2} style={styles.text}>
                {describeFilter(kind, filter, t) ?? t('title_search_friend_all')}
              </MyTextSm>
              <ChevronRight size={normalize(18)} color={color.interface[60]} />
            </MyTouchableOpacity>
          </View>
        ))}
      </ScrollView>
    </TitledScreen>
  );
}

/**
 * The text takes the width that the arrow leaves, and the minimum height lets a value of two lines
 * make its row taller.
 */
const styles = StyleSheet.create({
  sections: { gap: Spacing.xsl, padding: Spacing.md },
  section: { gap: Spacing.xs },
  value: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: normalize(48),
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
    borderRadius: normalize(10),
  },
  text: { flex: 1 },
});
