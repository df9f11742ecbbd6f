/*
 * Shows the active month between two arrows and changes it by one step or through the month
 * dialog. An arrow press animates the title, updates the shared state and tells the owner to slide
 * its days as well. While that runs, the old title is drawn over the new one. A month chosen in
 * the dialog only updates the state, without starting a slide from here.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { addMonths, getDate } from '@/core/utils/dates';
import { KIOSK_FILTER_TYPE } from '../constants/kioskFilterType';
import { useCalendar } from '../hooks/useCalendar';
import { useMonthAnimation, type MonthDirection } from '../hooks/useMonthAnimation';
import { ArrowBar } from './ArrowBar';

/**
 * The shared constant serves here only as the pair of directions for a month change.
 */
const { NEXT, PREVIOUS } = KIOSK_FILTER_TYPE;

/** The month bar. `changeMonth` lets its owner slide the days. */
export function Header({ changeMonth }: { changeMonth: (direction: MonthDirection) => void }) {
  const { t } = useTranslation();
  const { state, utils, options, disableDateChange = false } = useCalendar();
  const [{ activeDate }, dispatch] = state;
  const [isAnimating, setIsAnimating] = useState(false);
  const slide = useMonthAnimation(activeDate, options.headerAnimationDistance, () => setIsAnimating(false));

  function onChangeMonth(direction: MonthDirection) {
    // Presses during a slide are dropped, so that one change of month ends before the next begins.
    // The callback given to `useMonthAnimation` lifts the block.
    if (isAnimating) return;
    setIsAnimating(true);
    slide.changeMonthAnimation(direction);
    // Both slides are asked for in the same press as this update, the title's before it and the
    // days' after it.
    dispatch({ type: 'set', activeDate: utils.getFormated(addMonths(activeDate, direction === NEXT ? 1 : -1)) });
    changeMonth(direction);
  }

  const chooseMonth = () =>
    openModal(ModalName.SCROLL_DATE_TIME_PICKER_MODAL, {
      initialValue: getDate(activeDate),
      // The month goes over in JavaScript's numbering, where January is 0, so `moveToMonth` has to
      // count the same way.
      onSelectDateTime: date =>
        dispatch({ type: 'set', activeDate: utils.moveToMonth(activeDate, date.getFullYear(), date.getMonth()) }),
    });

  // One builder serves both arrows, so label, limit and step follow from the same direction.
  // `checkArrowMonthDisabled` gets true for the previous month and false for the next.
  const arrow = (direction: MonthDirection) => ({
    label: t(direction === NEXT ? 'label_picker_next_month' : 'label_picker_previous_month'),
    isDisabled: disableDateChange || utils.checkArrowMonthDisabled(activeDate, direction === PREVIOUS),
    onPress: () => onChangeMonth(direction),
  });
  const title = (date: string) => (
    <>
      <MyTextBold numberOfLines={1} style={{ color: options.textHeaderColor, fontSize: options.textHeaderFontSize }}>
        {utils.getMonthYearText(date)}
      </MyTextBold>
      <ChevronDown size={normalize(16)} color={options.textHeaderColor} />
    </>
  );

  return (
    <ArrowBar previous={arrow(PREVIOUS)} next={arrow(NEXT)}>
      <Animated.View style={slide.shownAnimation}>
        <MyTouchableOpacity disabled={disableDateChange} onPress={chooseMonth} style={styles.title}>
          {title(activeDate)}
        </MyTouchableOpacity>
      </Animated.View>
      {isAnimating && (
        <Animated.View aria-hidden testID="leaving-month" style={[styles.title, styles.leaving, slide.hiddenAnimation]}>
          {title(slide.lastDate)}
        </Animated.View>
      )}
    </ArrowBar>
  );
}

/**
 * Taken out of the layout, the leaving title doesn't widen the bar, and it lets touches through to
 * the title below.
 */
const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs, padding: Spacing.xs },
  leaving: { position: 'absolute', pointerEvents: 'none' },
});
