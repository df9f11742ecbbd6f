import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const groupsFeature = {
  screens: {
    [ScreenConstant.CHAT_TAB_SCREEN]: async () => (await import('./screens/ChatListScreen')).ChatListScreen,
  },
} satisfies Feature;
