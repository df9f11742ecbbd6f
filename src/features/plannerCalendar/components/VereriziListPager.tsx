import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { DayWeather } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { CalendarEventType } from '@/core/storage/tables/taskValues';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { TaskItemContainer } from '@/features/planner/components/TaskItemContainer';
import { vereriziSetting, vereriziStore } from '@/features/planner/data/vereriziStore';
import { isDone } from '@/features/planner/functions/itemKind';
import { useReopenTaskEventStatus } from '@/features/planner/hooks/useReopenTaskEventStatus';
import { lunarLine } from '../functions/dayLooks';
import { useEventDataByDate } from '../hooks/useEventDataByDate';
import { DayFeasts } from './DayFeasts';
import { FlashSectionList } from './FlashSectionList';
import { SyncSign } from './SyncSign';

interface VereriziListPagerProps {
  /** "YYYY-MM-DD" */
  date: string;
  weatherData?: DayWeather;
}

function Weather({ icon, max_temp, min_temp }: DayWeather) {
  const { t } = useTranslation();
  const { is_show_current_location_weather: isWanted } = useStore(vereriziStore, vereriziSetting);
  // A person who has never chosen gets the weather.
  if (isWanted === false) return null;
  const degrees = (value: number | null | undefined) => t('title_vererizi_screen_temp').format(Math.round(value ?? 0));
  return (
    <View style={styles.weather}>
      <MyImage source={getPhotoUrl(icon)} childrenError={<ErrorImageDefault />} style={styles.weatherIcon} />
      <MyTextSm style={styles.line}>{`${degrees(max_temp)} / ${degrees(min_temp)}`}</MyTextSm>
    </View>
  );
}

function SectionHeader({ id, count }: { id: string; count: number }) {
  const { t } = useTranslation();
  const isTask = id === CalendarEventType.TASK;
  const title = t(isTask ? 'title_vererizi_task' : 'title_vererizi_event');
  return (
    <View>
      {!isTask && <MyDivider type={DividerType.md} />}
      <View style={styles.header}>
        <MyTextBold role="heading">{count > 0 ? `${title} (${count})` : title}</MyTextBold>
        {count === 0 && (
          <MyTextSmGray>
            {t(isTask ? 'title_vererizi_screen_todo_description' : 'title_vererizi_screen_dday_description')}
          </MyTextSmGray>
        )}
      </View>
    </View>
  );
}

/** All that stands on one day. */
export function VereriziListPager({ date, weatherData }: VereriziListPagerProps) {
  const { t } = useTranslation();
  const { reopenTaskEventStatus } = useReopenTaskEventStatus();
  const { eventData, eventDataList } = useEventDataByDate(date);

  const changeStatus = (event: TaskModel) =>
    isDone(event)
      ? void reopenTaskEventStatus(event.id)
      : navigate(ScreenConstant.VERERIZI_TASK_STATUS_SCREEN, { event });

  return (
    <View style={globalStyles.fill}>
      <View style={styles.top}>
        <MyTextSm numberOfLines={1} style={[globalStyles.fill, styles.line]}>
          {lunarLine(date, t)}
        </MyTextSm>
        {weatherData && <Weather {...weatherData} />}
      </View>
      <MyDivider />
      <FlashSectionList
        sections={eventDataList}
        extraData={date}
        keyExtractor={line => line.section.id + (line.type === 'row' ? line.item?.id : '')}
        renderSectionHeader={({ section: { id, data } }) => <SectionHeader id={id} count={data.length} />}
        renderItem={({ item }) => (
          <TaskItemContainer event={item} dateSelected={date} onOpenModalTaskStatus={changeStatus} />
        )}
        ListFooterComponent={<DayFeasts entry={eventData} date={date} />}
      />
      <SyncSign />
    </View>
  );
}

const styles = StyleSheet.create({
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: normalize(30),
    paddingHorizontal: Spacing.md,
  },
  line: { marginTop: 0, paddingBottom: 0 },
  weather: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  weatherIcon: { width: normalize(25), height: normalize(25) },
  header: { paddingHorizontal: Spacing.md, paddingTop: Spacing.sm, paddingBottom: Spacing.xs },
});
