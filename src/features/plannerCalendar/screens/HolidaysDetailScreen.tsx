/*
 * Shows one holiday, read-only, from the route parameters alone; nothing is loaded or saved here.
 * The name stands above a date range that reuses the editor's component in its disabled form, and
 * the last row is a fixed text about repeating that doesn't depend on the holiday.
 */
import Repeat from 'lucide-react-native/icons/repeat';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerHoliday } from '@/core/network/answers/planner';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSm } from '@/core/ui/text/textVariants';
import { FormRow } from '@/features/plannerEditor/components/FormRow';
import { MyVereriziDateRange } from '@/features/plannerEditor/components/MyVereriziDateRange';

/**
 * Declaration merging adds this screen's entry to the shared RouteParams, so the key and its
 * parameters are type-checked without that module having to know the screen.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERERIZI_HOLIDAY_DETAIL_SCREEN]: {
      holiday: PlannerHoliday;
      /** "YYYY-MM-DD", for a holiday that doesn't name its days. */
      dateSelected?: string;
    };
  }
}

/** A holiday or another day that is observed. */
export function HolidaysDetailScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.VERERIZI_HOLIDAY_DETAIL_SCREEN, 'holiday');
  // Without parameters the screen stays empty. The check stands after both hooks, so that they run
  // in the same order in every render.
  if (!params) return null;
  // dateSelected replaces each end on its own, and through || an empty string is replaced as well
  // as null. With both ends empty and "2025-01-01" selected, the range starts and ends on that
  // day.
  const { holiday, dateSelected } = params;
  return (
    <TitledScreen title={t('title_vererizi_list_other_event_detail')}>
      <MyTextMedium autolink={false} style={styles.name}>
        {holiday.holiday_name}
      </MyTextMedium>
      <MyDivider isDark />
      <MyVereriziDateRange
        disable
        isTask={false}
        needShowRequire={false}
        dateRange={{ fromDate: holiday.from_date || dateSelected, toDate: holiday.to_date || dateSelected }}
        startDateTitle={t('title_vererizi_list_other_event_detail_start_date')}
        endDateTitle={t('title_vererizi_list_other_event_detail_end_date')}
        style={styles.row}
      />
      <MyDivider isDark />
      <FormRow Icon={Repeat} style={styles.row}>
        <MyTextSm>{t('title_vererizi_list_other_event_detail_repeat')}</MyTextSm>
      </FormRow>
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: Spacing.md, borderWidth: 0, borderRadius: 0, backgroundColor: 'transparent' },
  name: { fontSize: FontSizes.xl, paddingHorizontal: Spacing.md, paddingVertical: Spacing.md },
});
