/*
 * Keeps which date filter of a kiosk is chosen and the range of time it stands for, and renders
 * the tabs for changing it. The range is derived from the filter, the shop's hours and today's
 * date, and is worked out again when either of the last two changes. Days picked by hand are the
 * exception and stay. The caller reads filterType and dateRange for its lists and calls
 * renderDateFilter where the tabs belong; both work on the same state.
 */
import { useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY, getEndOfDay, getStartOfDay } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { KIOSK_FILTER_TYPE } from '@/features/pickers/constants/kioskFilterType';
import { DateRangeType } from '../../constants/dateRangeType';
import type { OpenRange } from '../../functions/dateRanges';
import { getDateChatRanger, getDateFilterDisplay } from '../../functions/kioskFilter';
import { useBusinessWorkingTimeChanged } from '../../hooks/useBusinessWorkingTimeChanged';
import { MyDateRange } from '../MyDateRange';

export interface KioskFilterTab {
  type: KIOSK_FILTER_TYPE;
  name: string;
}

interface BaseDateTabOptions {
  businessId?: string;
  defaultFilterType?: KIOSK_FILTER_TYPE;
  /** Shows today's date under its tab. */
  isRenderHeader?: boolean;
  /** Also gets the range behind the tab, for what it counts. */
  renderTab: (tab: KioskFilterTab, isSelected: boolean, range: OpenRange) => ReactNode;
}

const { TODAY, OTHER } = KIOSK_FILTER_TYPE;

function TodayBox() {
  const { color } = useTheme();
  return (
    <View style={[styles.today, { borderColor: color.interface[40] }]}>
      <MyTextSm autolink={false}>{formatDateMMDDYYYY(useToday())}</MyTextSm>
    </View>
  );
}

/** Filters a kiosk's lists by when the shop was, is and will be open. */
export function useBaseDateTab({ businessId, defaultFilterType = TODAY, ...options }: BaseDateTabOptions) {
  const hours = useBusinessWorkingTimeChanged(businessId);
  const today = useToday();
  // The hours and the day are stored beside the range to remember what it was computed from.
  const [state, setState] = useState(() => ({
    hours,
    today,
    filterType: defaultFilterType,
    dateRange: getDateChatRanger(defaultFilterType, hours, today),
  }));
  const { filterType, dateRange } = state;
  const rangeOf = (type: KIOSK_FILTER_TYPE) => getDateChatRanger(type, hours, today);
  // Runs during render, so React starts over with the new range before a stale one is painted. The
  // comparison is by identity: hours and today must keep the same value while unchanged, or this
  // would set state at each render without end.
  if (state.hours !== hours || state.today !== today) {
    // Days that the person has picked depend on neither.
    setState({ ...state, hours, today, dateRange: filterType === OTHER ? dateRange : rangeOf(filterType) });
  }

  // Replaces the whole state, so a switch to OTHER starts from its computed range and drops days
  // picked earlier.
  const select = (type: KIOSK_FILTER_TYPE) => setState({ hours, today, filterType: type, dateRange: rangeOf(type) });
  // Widens the picked days to full ones: 3 to 5 May runs from the start of the 3rd to the end of
  // the 5th. The filter type stays as it is.
  const takeDays = ({ fromDate, toDate }: OpenRange) =>
    setState({ ...state, dateRange: { fromDate: getStartOfDay(fromDate), toDate: getEndOfDay(toDate) } });
  const tabs = Object.values(KIOSK_FILTER_TYPE).map(type => ({ type, name: getDateFilterDisplay(type) }));

  return {
    filterType,
    dateRange,
    onDateTypeSelected: select,
    renderDateFilter: () => (
      <View style={styles.filter}>
        <MyTabView
          filterTags={tabs}
          filterTag={filterType}
          distinctTab={false}
          showIndicator={false}
          width={SCREEN_WIDTH - 2 * Spacing.md}
          tabSpacing={Spacing.xs}
          onTabPress={type => select(type as KIOSK_FILTER_TYPE)}
          renderTab={(tab, isSelected) => options.renderTab(tab, isSelected, rangeOf(tab.type))}
        />
        {filterType === OTHER && (
          <MyDateRange type={DateRangeType.OTHER} dateRange={dateRange} onDateRangeChanged={takeDays} />
        )}
        {filterType === TODAY && options.isRenderHeader && <TodayBox />}
      </View>
    ),
  };
}

const styles = StyleSheet.create({
  filter: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  today: { ...globalStyles.center, height: normalize(36), borderWidth: 1, borderRadius: RadiusSizes.md },
});
