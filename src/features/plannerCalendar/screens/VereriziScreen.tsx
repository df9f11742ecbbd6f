/*
 * Shows a single planner day between a header and a footer that can both change it. The day lives
 * in useShownDay: header and footer report to its showDay, and its day goes down to the list and
 * into the form for a new item.
 */
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { PositionAbsoluteButtonType } from '@/core/storage/settings';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { CreateTaskEventComponent } from '../components/CreateTaskEventComponent';
import { STRIP_HEIGHT, VereriziFooterComponent } from '../components/VereriziFooterComponent';
import { VereriziHeaderComponent } from '../components/VereriziHeaderComponent';
import { VereriziListPager } from '../components/VereriziListPager';
import { useShownDay } from '../hooks/useShownDay';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** "YYYY-MM-DD"; without it the planner's selected day. */
    [ScreenConstant.VERERIZI_SCREEN]: { date?: string };
  }
}

/** One day of the planner. */
export function VereriziScreen() {
  const { color } = useTheme();
  // The route's date is only handed to the hook. Everything below reads day instead, so the list
  // and a new item's fromDate agree on the same day.
  const { day, showDay, weather } = useShownDay(useRouteParams(ScreenConstant.VERERIZI_SCREEN).date);

  // Returning true tells React Native that the press has been dealt with. Without it the default
  // back action could follow goBack, and one press would leave two screens.
  useBackHandlerWhenFocused(() => {
    goBack();
    return true;
  });

  // The navigation sits inside the callback given to requireLoginAndRun, so the form opens only
  // when that gate runs it.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <VereriziHeaderComponent onDateChange={showDay} />
      <VereriziListPager date={day} weatherData={weather} />
      <VereriziFooterComponent onDateChange={showDay} />
      <CreateTaskEventComponent
        buttonType={PositionAbsoluteButtonType.BUTTON_TYPE_TASK}
        bottomBar={STRIP_HEIGHT}
        onPressed={eventType =>
          requireLoginAndRun(() =>
            navigate(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, { eventType, fromDate: day }),
          )
        }
      />
    </MySafeAreaView>
  );
}
