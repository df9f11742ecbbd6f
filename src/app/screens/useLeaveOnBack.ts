import { backButton } from '@/core/platform/backButton';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';

/** For screens with nothing behind them: the back button leaves the app; a browser goes to the page before it. */
export const useLeaveOnBack = () => useBackHandlerWhenFocused(backButton.exitApp);
