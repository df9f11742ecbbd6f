/*
 * Shows the planner month by month under a header and the names of the weekdays. The page number
 * from useShownMonth drives it all: monthOf turns it into the header's month, MonthPages gets it
 * directly, and steps and swipes both end in turnTo.
 */
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { PositionAbsoluteButtonType } from '@/core/storage/settings';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useToday } from '@/core/utils/hooks/useClock';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { CreateTaskEventComponent } from '../components/CreateTaskEventComponent';
import { MonthPages } from '../components/MonthPages';
import { PlannerHeader } from '../components/PlannerHeader';
import { WeekDayNamesHeader } from '../components/WeekDayNamesHeader';
import { monthOf } from '../functions/monthGrid';
import { useShownMonth } from '../hooks/useShownMonth';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERERIZI_TASK_MONTH_SCREEN]: NoParams;
  }
}

/** The planner's months, with all that stands on their days. */
export function VereriziTaskMonth2Screen() {
  const { color } = useTheme();
  const today = useToday();
  // turnTo takes a page, not a distance. The header reports a step, which is added to the current
  // page first: on page 10 a step of -1 becomes turnTo(9). A swipe passes its value on unchanged.
  const { page, turnTo, pickMonth, goToToday } = useShownMonth();

  // dateSelected is read from the store inside the callback, at the moment the form opens, so a
  // new item gets the day selected then and not the one from the last render.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <PlannerHeader
        month={monthOf(page)}
        onChangeMonth={by => turnTo(page + by)}
        onPickMonth={pickMonth}
        onToday={goToToday}
      />
      <WeekDayNamesHeader />
      <MonthPages page={page} today={today} onSwipe={turnTo} />
      <CreateTaskEventComponent
        buttonType={PositionAbsoluteButtonType.BUTTON_TYPE_EVENT}
        onPressed={eventType =>
          requireLoginAndRun(() =>
            navigate(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, {
              eventType,
              fromDate: getVereriziStore().dateSelected,
            }),
          )
        }
      />
    </MySafeAreaView>
  );
}
