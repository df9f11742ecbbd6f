import { backButton } from '@/core/platform/backButton';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';

/** For screens with nothing below them: back exits the app, or in a browser goes to the previous page. */
export const useLeaveOnBack = () => useBackHandlerWhenFocused(backButton.exitApp);
