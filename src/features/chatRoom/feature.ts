import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const chatRoomFeature = {
  screens: {
    [ScreenConstant.CHAT]: async () => (await import('./screens/ChatScreen')).ChatScreen,
  },
} satisfies Feature;
