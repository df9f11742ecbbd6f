import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { isDone, isTaskType } from '@/features/planner/functions/itemKind';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';
import { BIRTHDAY_COLOR, QUIET_COLOR } from '../constants/plannerColors';
import { holidayColors } from '../functions/dayLooks';
import type { Bar, ColumnLayout } from '../functions/weekLayout';
import { clipped } from './clipped';
import type { CellSizes, MonthLook } from './monthSizes';

interface Column {
  dayIndex: number;
  sizes: CellSizes;
  /** The day belongs to a neighbouring month. */
  disabled: boolean;
}

const SPACE = normalize(2);

const placeOf = ({ dayIndex, sizes }: Column, row: number, span = 1) => ({
  top: sizes.top + row * sizes.step,
  left: dayIndex * sizes.width + SPACE / 2,
  width: span * sizes.width - SPACE,
  height: sizes.bar,
});

const textIn = ({ sizes }: Column) => ({ fontSize: sizes.text, lineHeight: sizes.bar - 2 });

function ItemBar({ bar: { item, row, span }, column }: { bar: Bar<TaskModel>; column: Column }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { getEventPriority } = useEventPriorityData();
  const [isTask, isFinished] = [isTaskType(item.event_type), isDone(item)];
  const priority = isTask && !isFinished ? getEventPriority(item.priority, t) : undefined;
  return (
    <View
      aria-disabled={column.disabled}
      style={[
        styles.bar,
        placeOf(column, row, span),
        { backgroundColor: isFinished ? QUIET_COLOR : priority?.backgroundColor },
        !isTask && { borderWidth: normalize(1), borderColor: color.interface[60] },
        column.disabled && styles.disabledBar,
      ]}
    >
      {isTask && (
        <View style={[styles.line, { backgroundColor: isFinished ? color.interface[40] : priority?.color }]} />
      )}
      <MyTextMedium
        autolink={false}
        numberOfLines={1}
        ellipsizeMode="clip"
        style={[styles.title, textIn(column), span > 1 && styles.centred, { color: color.text[isFinished ? 40 : 80] }]}
      >
        {getTaskTitle(item, t)}
      </MyTextMedium>
    </View>
  );
}

interface DayLabelProps {
  column: Column;
  row: number;
  text: string;
  /** For screen readers. */
  label?: string;
  colors: { text: string; background: string };
  /** On a day of a neighbouring month. */
  opacity: number;
}

const DayLabel = ({ column, row, text, label, colors, opacity }: DayLabelProps) => (
  <View
    aria-disabled={column.disabled}
    style={[styles.bar, placeOf(column, row), { backgroundColor: colors.background }, column.disabled && { opacity }]}
  >
    <MyTextXs
      autolink={false}
      numberOfLines={1}
      ellipsizeMode="clip"
      aria-label={label}
      style={[styles.title, textIn(column), { color: colors.text }]}
    >
      {text}
    </MyTextXs>
  </View>
);

function BirthdayLabel({ person, row, column }: ColumnLayout<TaskModel>['birthdays'][number] & { column: Column }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const name = useDisplayName(person);
  return (
    <DayLabel
      column={column}
      row={row}
      // In most languages the name is the end of the sentence, and there is only room for its beginning.
      text={name}
      label={t('title_vererizi_birthday_my_friend').format(name)}
      colors={{ text: color.text[column.disabled ? 80 : 0], background: BIRTHDAY_COLOR }}
      opacity={0.2}
    />
  );
}

interface ContinuousSegmentsItemProps {
  layout: ColumnLayout<TaskModel>;
  dayIndex: number;
  disabled: boolean;
  look: MonthLook;
}

/** Everything that begins on one day: items with their whole length, then holidays, birthdays and the count of the rest. */
export function ContinuousSegmentsItem({ layout, dayIndex, disabled, look }: ContinuousSegmentsItemProps) {
  const theme = useTheme();
  const column = { dayIndex, disabled, sizes: look.sizes };
  return (
    <>
      {layout.bars.map(bar => (
        <ItemBar key={bar.item.id} bar={bar} column={column} />
      ))}
      {layout.holidays.map(({ holiday, row }) => (
        <DayLabel
          key={row}
          column={column}
          row={row}
          text={holiday.holiday_name ?? ''}
          colors={holidayColors(theme, holiday, look.country)}
          opacity={0.5}
        />
      ))}
      {layout.birthdays.map(({ person, row }) => (
        <BirthdayLabel key={row} person={person} row={row} column={column} />
      ))}
      {layout.more > 0 && (
        <MyTextXs
          autolink={false}
          aria-disabled={disabled}
          style={[
            styles.more,
            placeOf(column, layout.moreRow),
            look.sizes.isLow && styles.besideNumber,
            { fontSize: look.sizes.label },
            disabled && styles.disabledMore,
          ]}
        >
          {`+${layout.more}`}
        </MyTextXs>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    borderRadius: normalize(2),
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
  },
  disabledBar: { opacity: 0.4 },
  line: { width: normalize(2), height: '100%' },
  title: {
    flex: 1,
    marginTop: 0,
    paddingBottom: 0,
    paddingLeft: Spacing.xxxs,
    ...clipped,
  },
  centred: { textAlign: 'center' },
  more: { position: 'absolute', marginTop: 0, paddingBottom: 0, textAlign: 'center' },
  besideNumber: { top: normalize(2), textAlign: 'right' },
  disabledMore: { opacity: 0.4 },
});
