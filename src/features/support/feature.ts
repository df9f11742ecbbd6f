/*
 * Registers the support screens, the report sheet and the workers with the app. Each is behind a
 * dynamic import, so its module is loaded when the loader is called.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const supportFeature = {
  screens: {
    [ScreenConstant.SUPPORT_CENTER]: async () => (await import('./screens/SupportCenterScreen')).SupportCenterScreen,
    [ScreenConstant.SUPPORT_REQUEST_LIST]: async () =>
      (await import('./screens/SupportRequestListScreen')).SupportRequestListScreen,
  },
  modals: { [ModalName.REPORT]: async () => (await import('./components/ReportModal')).ReportModal },
  // Gives the watchers that answer the support actions.
  later: async () => ({ watchers: (await import('./data/workers')).watchClientRequestSupport }),
} satisfies Feature;
