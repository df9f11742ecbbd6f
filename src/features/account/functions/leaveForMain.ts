import { canGoBack, goBack, replace } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/** The way out of a screen that may be the only one open, where going back would do nothing. */
export const leaveForMain = () => (canGoBack() ? goBack() : replace(ScreenConstant.MAIN));
