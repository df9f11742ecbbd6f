/*
 * Maps the routes of the note editor and the note's detail view to loaders, which import a
 * screen's module when they are called.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const extendedMessagesFeature = {
  memberScreens: {
    [ScreenConstant.CREATE_EXTEND_MESSAGE]: async () =>
      (await import('./screens/CreateExtendMessageScreen')).CreateExtendMessageScreen,
    [ScreenConstant.EXTEND_MESSAGE_DETAIL]: async () =>
      (await import('./screens/MessageExtendDetailScreen')).MessageExtendDetailScreen,
  },
} satisfies Feature;
