import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { useKnownPeople } from '@/features/people/hooks/useKnownPeople';
import { historyText, type HistoryEntry } from '../functions/historyText';

const OLDER = 0.2;

interface EntryProps {
  entry: HistoryEntry;
  eventType: string;
  isNewest: boolean;
  isLast: boolean;
}

export function TimeLineEntry({ entry, eventType, isNewest, isLast }: EntryProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const [actor] = useKnownPeople([entry.actor]);
  return (
    <View style={styles.row}>
      <View style={styles.track}>
        <View style={[styles.dot, { backgroundColor: color.primary }]} />
        {!isLast && <View style={[styles.line, { backgroundColor: color.primary }]} />}
      </View>
      <View style={styles.texts}>
        <MyTextXsGray autolink={false}>{formatDateMMDDYYYYHHmm(entry.created_at)}</MyTextXsGray>
        <View style={{ opacity: isNewest ? 1 : OLDER }}>
          <MyTextSm markup={historyText({ ...entry, actor }, eventType, t)} />
          {!!entry.check_list_item?.title && <MyTextSm autolink={false}>{entry.check_list_item.title}</MyTextSm>}
        </View>
      </View>
    </View>
  );
}

/** What has happened to an item, newest first. */
export function TimeLineStatusComponent({ eventDetail }: { eventDetail: TaskModel }) {
  const newestFirst = [...(eventDetail.histories as HistoryEntry[])].reverse();
  if (newestFirst.length === 0) return null;
  return (
    <View style={styles.list}>
      {newestFirst.map((entry, position) => (
        <TimeLineEntry
          key={entry.id ?? position}
          entry={entry}
          eventType={eventDetail.event_type}
          isNewest={position === 0}
          isLast={position === newestFirst.length - 1}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { marginHorizontal: Spacing.md },
  row: { flexDirection: 'row', gap: Spacing.sm },
  track: { alignItems: 'center', width: normalize(10), paddingTop: normalize(5) },
  dot: { width: normalize(8), height: normalize(8), borderRadius: normalize(4) },
  line: { flex: 1, width: 1, marginBottom: -normalize(5) },
  texts: { flex: 1, paddingBottom: Spacing.sm },
});
