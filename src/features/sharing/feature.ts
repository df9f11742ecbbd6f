import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const sharingFeature = {
  memberScreens: {
    [ScreenConstant.SHARE_MESSAGE_SCREEN]: async () =>
      (await import('./screens/ShareMessageScreen')).ShareMessageScreen,
  },
  modals: {
    [ModalName.SHARE_MESSAGE_SHEET]: async () =>
      (await import('./modals/ShareMessageBottomSheet')).ShareMessageBottomSheet,
  },
} satisfies Feature;
