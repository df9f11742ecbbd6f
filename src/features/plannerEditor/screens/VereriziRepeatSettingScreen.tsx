/*
 * Edits the repeat rule of an item: its type, the interval, the days and the end of the series.
 * The stored rule comes in through the route and gives the state its first values; nothing is
 * written back to it during editing. The blocks for week, month and year report their days into a
 * ref, which a change of type empties. Saving puts everything into one record, gives it to the
 * callback and then goes back.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EventRepeatType, VereriziRepeatTime } from '@/core/storage/tables/taskValues';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getDayOfWeek, getEndOfDay, type DateInput } from '@/core/utils/dates';
import { isRepeating } from '@/features/planner/functions/itemKind';
import { getEventRepeatList, getEventRepeatListByType } from '@/features/planner/functions/repeatTexts';
import { endTypeOf } from '@/features/planner/functions/saveRequest';
import { WeekdaySelector } from '../components/repeatGrids';
import { MonthRepeatOptionComponent, YearRepeatOptionComponent } from '../components/repeatOptions';
import { RepeatUtilsDateTimeComponent } from '../components/RepeatUtilsDateTimeComponent';
import type { RepeatRecord, RepeatSettingData } from '../constants/repeatRecord';
import { clampCount, clampInterval, repeatRuleFields, startOf, type DayRule } from '../functions/repeatSettings';

interface RepeatSettingParams {
  data?: RepeatSettingData;
  /**
   * Called on saving, just before the page goes back. Leaving the page in another way doesn't call
   * it, so the caller keeps its old rule.
   */
  callback?: (chosen: RepeatRecord) => void;
  /** The earliest day that a series can end on. */
  minDate?: DateInput;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERERIZI_REPEAT_SETTING_SCREEN]: RepeatSettingParams;
  }
}

/**
 * Used when the route brings no data. It sits outside the component, so it stays the same object
 * from render to render.
 */
const NOTHING_STORED: RepeatSettingData = { is_repeat_forever: true };

interface NumberFieldProps {
  label: string;
  value: string;
  maxLength: number;
  onTextChanged: (text: string) => void;
}

/**
 * A small numeric field whose label is not drawn but goes to screen readers. `label` has to be
 * cleared after the spread, because the later prop wins.
 */
const NumberField = (props: NumberFieldProps) => (
  <TextInputView
    {...props}
    label={undefined}
    aria-label={props.label}
    keyboardType="numeric"
    isShowClearAll={false}
    style={styles.number}
    textInputContainerStyle={styles.numberBox}
    textInputStyle={styles.numberText}
  />
);

/** The days of the rule, depending on its type. A block starts over from what was stored when its type is chosen again. */
function DayOptions({
  type,
  data,
  onChange,
}: {
  type: string;
  data: RepeatSettingData;
  onChange: (rule: DayRule) => void;
}) {
  const { from_date: fromDate, repeat_weekday: weekdays } = data;
  // An option belongs to the type it was stored with. If a monthly rule is stored and the person
  // switches to yearly, the year block starts without an option instead of with one meant for
  // months.
  const storedOption = data.repeat_type === type ? data.repeat_option : undefined;
  switch (type) {
    // With no stored weekdays, be it a missing or an empty list, the weekday of the start day is
    // chosen: a series that starts on a Wednesday begins with Wednesday selected.
    case EventRepeatType.EVERY_WEEK:
      return (
        <WeekdaySelector
          initWeekday={weekdays?.length ? weekdays : [getDayOfWeek(startOf(fromDate))]}
          onWeekDaySelected={repeat_weekday => onChange({ repeat_weekday })}
        />
      );
    case EventRepeatType.EVERY_MONTH:
      return (
        <MonthRepeatOptionComponent
          fromDate={fromDate}
          initMonthOption={storedOption}
          initCustomDays={data.repeat_monthday}
          onSelectMonthRepeat={onChange}
        />
      );
    case EventRepeatType.EVERY_YEAR:
      return (
        <YearRepeatOptionComponent
          fromDate={fromDate}
          initYearOption={storedOption}
          initCustomMonths={data.repeat_month}
          onSelectYearRepeat={onChange}
        />
      );
    // Other types have no days to choose, so nothing is drawn and nothing reported, and the rule
    // in the screen's ref stays empty.
    default:
      return null;
  }
}

/** How often an item repeats, on which days, and until when. */
export function VereriziRepeatSettingScreen() {
  const { data = NOTHING_STORED, callback, minDate } = useRouteParams(ScreenConstant.VERERIZI_REPEAT_SETTING_SCREEN);
  const { color } = useTheme();
  const { t } = useTranslation();
  // "Every [2] weeks" is one sentence, beside its radio button.
  const sentence = [styles.sentence, useReadingRow()];
  const [repeat, setRepeat] = useState(() => getEventRepeatListByType(data.repeat_type, t));
  // Kept as text, so that the field can be empty while a number is being typed. A stored 0 or a
  // missing value starts as '1'.
  const [interval, setIntervalText] = useState(String(data.repeat_interval || 1));
  // Text for the same reason; without a stored count, or with 0, it starts as '10'.
  const [count, setCount] = useState(String(data.repeat_count || 10));
  const [end, setEnd] = useState(() => endTypeOf(data));
  // Takes the stored last day, else the start day. It is filled even if the series has another
  // end, so the date choice has a value as soon as it is picked.
  const [until, setUntil] = useState(() => getEndOfDay(data.repeat_until || data.from_date || undefined));
  // A ref and not state, because nothing on the page is drawn from it; `save` is what reads it. A
  // report replaces the whole rule and isn't merged with the one before.
  const days = useRef<DayRule>({});
  // Decides for the whole page: the interval, the days and the choice of the end are drawn for a
  // repeating type only.
  const repeats = isRepeating({ repeat_type: repeat.id });

  // The ref is emptied when the type changes, so that weekdays reported for a weekly rule can't
  // end up in a monthly or daily one. The block of the new type then reports into the empty ref.
  function choose(entry: typeof repeat) {
    // The block of the same type stays, and reports nothing again.
    if (entry.id !== repeat.id) days.current = {};
    setRepeat(entry);
    // This also happens when the same type is chosen again. clampInterval gets the type along with
    // the text, so a number accepted for the old type need not fit the new one, whereas 1 is the
    // default for any.
    setIntervalText('1');
  }

  // `timeSelect` tells which end is meant: the count goes along whatever it is, the last day only
  // if the series ends on a day. An empty count stays '', because Number('') would turn it into 0.
  // An interval of '' or '0' becomes 1, since parseInt gives NaN or 0 there, while '3' becomes 3.
  function save() {
    callback?.({
      repeat,
      repeatCount: count === '' ? '' : Number(count),
      timeSelect: end,
      repeatUtil: end === VereriziRepeatTime.REPEAT_UNTIL ? until : undefined,
      repeatInterval: Number.parseInt(interval) || 1,
      ...repeatRuleFields(days.current),
    });
    goBack();
  }

  // Shared props for the FOREVER and LIMIT buttons. These and the date choice compare with the
  // same `end`, so choosing one switches the others off without further code.
  const endRadio = (type: string) => ({
    role: 'radio' as const,
    type: TypeCheckBox.CIRCLE,
    isChecked: end === type,
    onClick: () => setEnd(type),
  });

  return (
    <TitledScreen
      title={t('title_create_vererizi_repeat')}
      rightCustomComponent={<MyHeaderButtonSave />}
      rightLabel={t('btn_app_save')}
      onRightPress={save}
    >
      <MyKeyboardAwareScrollView>
        <View role="radiogroup" aria-label={t('title_create_vererizi_repeat')}>
          {getEventRepeatList(t).map(entry => {
            const isChosen = entry.id === repeat.id;
            // The chosen entry, if it repeats, swaps its title for the sentence with the number
            // field; the title stays as the label for screen readers. A chosen entry that doesn't
            // repeat keeps its title, as it has no interval.
            const hasInterval = isChosen && repeats;
            return (
              <View key={entry.id}>
                <View style={styles.row}>
                  <MyCheckbox
                    role="radio"
                    type={TypeCheckBox.CIRCLE}
                    isChecked={isChosen}
                    aria-label={entry.title}
                    onClick={() => choose(entry)}
                    rightText={hasInterval ? undefined : entry.title}
                    style={[styles.radio, !hasInterval && globalStyles.fill]}
                  />
                  {hasInterval && (
                    <View style={sentence}>
                      <MyTextSm>{t('title_create_vererizi_repeat_every')}</MyTextSm>
                      <NumberField
                        label={t('title_create_vererizi_repeat_every')}
                        value={interval}
                        maxLength={2}
                        onTextChanged={text => setIntervalText(clampInterval(text, entry.id))}
                      />
                      <MyTextSm>{entry.description}</MyTextSm>
                    </View>
                  )}
                </View>
                {isChosen && repeats && (
                  <View style={styles.days}>
                    <DayOptions type={entry.id} data={data} onChange={rule => void (days.current = rule)} />
                  </View>
                )}
                <MyDivider isDark />
              </View>
            );
          })}
        </View>
        {repeats && (
          <>
            <View style={[styles.heading, { backgroundColor: color.background.secondary }]}>
              <MyTextMediumSm role="heading">{t('title_create_vererizi_repeat_time')}</MyTextMediumSm>
            </View>
            <View role="radiogroup" aria-label={t('title_create_vererizi_repeat_time')} style={styles.ends}>
              <MyCheckbox
                {...endRadio(VereriziRepeatTime.FOREVER)}
                rightText={t('title_create_vererizi_repeat_forever')}
                style={styles.radio}
              />
              <View style={styles.counted}>
                <MyCheckbox
                  {...endRadio(VereriziRepeatTime.LIMIT)}
                  aria-label={t('title_create_vererizi_repeat_number_total_repeat')}
                  style={styles.radio}
                />
                <View style={sentence}>
                  <MyTextSm autolink={false} onPress={() => setEnd(VereriziRepeatTime.LIMIT)}>
                    {t('title_create_vererizi_repeat_number_total_repeat')}
                  </MyTextSm>
                  {/* A touch or a number chooses this end. The focus alone doesn't: the Tab key only passes by. */}
                  <View
                    onStartShouldSetResponderCapture={() => {
                      // The capture phase comes before the field handles the touch, so this end is
                      // chosen even though the touch lands on the field inside.
                      setEnd(VereriziRepeatTime.LIMIT);
                      // Returning false leaves the touch to the field, which still has to get the
                      // focus; true would make this view take it.
                      return false;
                    }}
                  >
                    <NumberField
                      label={t('title_create_vererizi_repeat_number')}
                      value={count}
                      maxLength={3}
                      onTextChanged={text => {
                        // Needed beside the touch above, since a number typed after reaching the
                        // field by keyboard comes without one.
                        setEnd(VereriziRepeatTime.LIMIT);
                        setCount(clampCount(text));
                      }}
                    />
                  </View>
                  <MyTextSm autolink={false} onPress={() => setEnd(VereriziRepeatTime.LIMIT)}>
                    {t('title_create_vererizi_repeat_number')}
                  </MyTextSm>
                </View>
              </View>
              <RepeatUtilsDateTimeComponent
                isChecked={end === VereriziRepeatTime.REPEAT_UNTIL}
                dateSelected={until}
                minDate={minDate}
                onSelectRepeatUtil={() => setEnd(VereriziRepeatTime.REPEAT_UNTIL)}
                onTimePickerChange={setUntil}
              />
            </View>
          </>
        )}
      </MyKeyboardAwareScrollView>
      <MySaveBottomButton title={t('btn_vererizi_create_repeat_save')} onPress={save} />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: normalize(52),
    paddingHorizontal: Spacing.md,
  },
  radio: { minHeight: normalize(44) },
  number: { marginHorizontal: 0, marginTop: 0, width: normalize(56) },
  numberBox: { minHeight: normalize(36), paddingHorizontal: Spacing.xxs },
  numberText: { textAlign: 'center' },
  sentence: { alignItems: 'center', gap: Spacing.xs },
  days: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  heading: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  ends: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.md },
  counted: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
});
