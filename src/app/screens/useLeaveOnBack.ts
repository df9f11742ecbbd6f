import { backButton } from '@/core/platform/backButton';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';

/** For screens with nothing behind them: the back button leaves the app. */
export function useLeaveOnBack() {
  useBackHandlerWhenFocused(() => {
    backButton.exitApp();
    return true;
  });
}
