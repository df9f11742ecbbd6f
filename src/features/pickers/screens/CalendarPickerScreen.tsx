/*
 * Gives the calendar picker a route of its own. The route's parameters pass straight through to
 * `CalendarPickerComponent`, except that closing it also leaves the screen.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { globalStyles } from '@/core/ui/globalStyles';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { CalendarPickerComponent } from '../components/CalendarPickerComponent';
import type { CalendarPickerParams } from '../constants/calendarPickerParams';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CALENDAR_PICKER_SCREEN]: CalendarPickerParams;
  }
}

/** The date and time picker on a screen of its own. Going back doesn't call `closeModalInProps`; Cancel does. */
export function CalendarPickerScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.CALENDAR_PICKER_SCREEN);

  function close(isCancelled: boolean) {
    // The caller hears of the closing first, while this screen is still on the stack.
    params.closeModalInProps?.(isCancelled);
    goBack();
  }

  // `closeModalInProps` stands after the spread; before it, the caller's own function would win
  // and nothing would go back.
  return (
    <TitledScreen title={t('title_calendar_picker_choose_time')}>
      <CalendarPickerComponent {...params} closeModalInProps={close} style={[globalStyles.fill, params.style]} />
    </TitledScreen>
  );
}
