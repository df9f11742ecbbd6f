/*
 * Lets the person search the room's messages and step through what was found. The field writes the
 * search key, the key yields the result numbers, and their count decides which of two pairs of
 * step buttons stands beside the field. Results are walked in a circle; without results, the steps
 * go from day to day. Both send the message list a scroll event with a message number, and never
 * touch the rows themselves.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { useChatSearch, useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';
import { useBarFont } from '../../hooks/useBarFont';
import { useMessageDays, useSearchResults } from '../../hooks/useRoomSearch';

/**
 * The label is read aloud in any case. With showsLabel it is also written beside the icon, which
 * is then drawn smaller, at 16 instead of 22.
 */
interface StepProps {
  icon: typeof ChevronUp;
  label: TextKey;
  showsLabel?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}

/** It has no debounce: people step quickly. */
function Step({ icon: Icon, label, showsLabel, isDisabled, onPress }: StepProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const font = useBarFont();
  return (
    <TouchableOpacity role="button" aria-label={t(label)} disabled={isDisabled} onPress={onPress} style={styles.step}>
      {showsLabel && (
        <MyText numberOfLines={2} style={[font, styles.label]}>
          {t(label)}
        </MyText>
      )}
      <Icon size={normalize(showsLabel ? 16 : 22)} color={isDisabled ? color.text[40] : color.text[100]} />
    </TouchableOpacity>
  );
}

function Line() {
  const { color } = useTheme();
  return <View style={[styles.line, { backgroundColor: color.interface[30] }]} />;
}

/**
 * Walks through the results and scrolls to the current one, the first of them as soon as it
 * mounts. It needs at least one result, which its parent checks, since both the clamp and the
 * remainder below fail on an empty list. The parent keys it by the search key, so a new search
 * starts at the first result again.
 */
function ResultNavigator({ results }: { results: number[] }) {
  const { t } = useTranslation();
  // The index is wrapped in an object because each press must make a new value. With a single
  // result the index stays 0, yet the new object runs the effect, which brings the person back to
  // the message after scrolling away.
  const [step, setStep] = useState({ index: 0 });
  // The results may become fewer while the key stays the same, so the index is held within the
  // list: index 4 becomes 2 when three results are left.
  const index = Math.min(step.index, results.length - 1);
  const shown = results[index];
  useEffect(() => void myEmitter.emit('SCROLL_TO_MESSAGE', shown), [shown, step]);
  // Adding the length keeps the sum from going negative. With three results, a step of -1 from
  // index 0 gives (0 - 1 + 3) % 3 = 2, the last one.
  const move = (by: number) => setStep({ index: (index + by + results.length) % results.length });
  // Up the count is down the list: the first result is the oldest.
  const onPressSearchUp = () => move(1);
  const onPressSearchDown = () => move(-1);
  return (
    <>
      <MyTextSm autolink={false} aria-live="polite" style={styles.counter}>
        {t('title_chat_format_search_result').format(index + 1, results.length)}
      </MyTextSm>
      <Step icon={ChevronDown} label="label_chat_next_result" onPress={onPressSearchUp} />
      <Line />
      <Step icon={ChevronUp} label="label_chat_previous_result" onPress={onPressSearchDown} />
    </>
  );
}

/** They lead from the day in view to its neighbours, and after the last one to the end of the conversation. */
function DayControls() {
  const { groupId, scrollToBottom, chatListRef } = useChatStatic();
  const days = useMessageDays(groupId);
  // The place in view is read from the list at the moment of the press, so scrolling needn't
  // render these buttons again.
  const moveBy = (step: number) => {
    // When the list can't name a message in view, Infinity stands for the newest end, so the last
    // day counts as the current one.
    const inView = chatListRef.current?.getNumberInView() ?? Infinity;
    // Each entry is the first message number of a day, in rising order. With days at 10, 40 and 70
    // and message 45 in view, the day is at index 1, so the steps lead to 10 and 70. From the
    // first day a step back stays at 0 and goes to that day's beginning.
    const place = Math.max(days.findLastIndex(first => first <= inView) + step, 0);
    if (place < days.length) myEmitter.emit('SCROLL_TO_MESSAGE', days[place]);
    else scrollToBottom(false);
  };
  // Without days any step would fall through to scrollToBottom, so both buttons are disabled.
  const isDisabled = days.length === 0;
  return (
    <>
      <Step
        icon={ChevronUp}
        label="title_chat_search_previous_day"
        showsLabel
        isDisabled={isDisabled}
        onPress={() => moveBy(-1)}
      />
      <Line />
      <Step
        icon={ChevronDown}
        label="title_chat_search_next_day"
        showsLabel
        isDisabled={isDisabled}
        onPress={() => moveBy(1)}
      />
    </>
  );
}

/** The search field. Beside it the person steps through the results, or through the days while there are none. */
export function ChatSearchMessageComponent() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupId } = useChatStatic();
  const { isFocused } = useChatUI();
  const { searchKey, setSearchKey } = useChatSearch();
  const { userId } = useRouteParams(ScreenConstant.CHAT);
  const results = useSearchResults(groupId, searchKey);
  useAnnouncedResults(searchKey, results.length);
  // Holds whether the field has focus. It is a ref because the press handler alone reads it, and a
  // change needn't render anything.
  const isTypingRef = useRef(false);

  // The field reports two seconds late, when the search may have been left.
  const isShownRef = useRef(true);
  useEffect(() => {
    // Set again here, not just at creation: React's strict mode runs the cleanup and the effect
    // once more in development, which would otherwise leave it false and drop what is typed.
    isShownRef.current = true;
    return () => void (isShownRef.current = false);
  }, []);
  const search = (typed: string) => {
    if (isShownRef.current) setSearchKey(typed);
  };

  // In a browser a click into the field reaches this handler too.
  const openSearchScreen = () =>
    isTypingRef.current || navigate(ScreenConstant.CHAT_SEARCH_MESSAGE, { userId, groupId, isFocus: true });

  return (
    <View style={[styles.bar, { backgroundColor: color.background.primary }]}>
      <Pressable accessible={false} tabIndex={-1} onPress={openSearchScreen} style={styles.fieldArea}>
        <MySearch
          value={searchKey}
          placeholder={t('hint_chat_search_search_message')}
          autoFocus={isFocused}
          isTextBold={false}
          onTextChange={search}
          onFocusChange={hasFocus => (isTypingRef.current = hasFocus)}
          style={styles.field}
        />
      </Pressable>
      {results.length > 0 ? <ResultNavigator key={searchKey} results={results} /> : <DayControls />}
    </View>
  );
}

/**
 * The field area keeps at least 36% of the bar, and the steps with their labels shrink and wrap
 * instead.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingStart: Spacing.sm, paddingEnd: Spacing.xxs },
  fieldArea: { flex: 1, minWidth: '36%' },
  field: { marginHorizontal: 0 },
  counter: { marginStart: Spacing.sm, marginEnd: Spacing.xxs },
  step: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: normalize(40),
    paddingVertical: Spacing.xxs,
    paddingHorizontal: Spacing.xls,
  },
  label: { flexShrink: 1 },
  line: { width: 1, height: normalize(16) },
});
