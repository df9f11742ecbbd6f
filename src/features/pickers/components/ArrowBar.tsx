/*
 * Draws a bar with an arrow at either end and the caller's content between them. The caller owns
 * the labels, the disabled states and what a press does; the bar keeps no state. Both arrows are
 * one component that differs in its icon and takes its colour from the options of the calendar.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { useCalendar } from '../hooks/useCalendar';

interface Arrow {
  label: string;
  isDisabled: boolean;
  onPress: () => void;
}

/**
 * Opacity alone would leave an unseen button that still takes presses, so the button is disabled
 * as well.
 */
function ArrowButton({ label, isDisabled, onPress, Icon }: Arrow & { Icon: typeof ChevronLeft }) {
  const { options } = useCalendar();
  return (
    <View style={isDisabled && styles.invisible}>
      <MyIconButton
        aria-label={label}
        disable={isDisabled}
        hasDebounce={false}
        onPress={onPress}
        icon={<Icon size={normalize(24)} color={options.textHeaderColor} />}
        style={styles.arrow}
      />
    </View>
  );
}

/** A month or a year between two arrows. A disabled arrow is invisible but keeps its place. */
export const ArrowBar = ({ previous, next, children }: { previous: Arrow; next: Arrow; children: ReactNode }) => (
  <View style={styles.bar}>
    <ArrowButton {...previous} Icon={ChevronLeft} />
    <View style={styles.middle}>{children}</View>
    <ArrowButton {...next} Icon={ChevronRight} />
  </View>
);

/**
 * Both arrows have the same fixed width, which keeps the middle centred. It clips what is wider
 * than the space left to it.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', height: normalize(52) },
  middle: { flex: 1, ...globalStyles.center, alignSelf: 'stretch', overflow: 'hidden' },
  arrow: { width: normalize(48), height: normalize(44), ...globalStyles.center },
  invisible: { opacity: 0 },
});
