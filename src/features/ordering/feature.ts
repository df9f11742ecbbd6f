import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const orderingFeature = {
  screens: {
    [ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN]: async () =>
      (await import('./screens/PinCodeSetupScreen')).PinCodeSetupScreen,
    [ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN]: async () =>
      (await import('./screens/PinCodeForgetVerifyScreen')).PinCodeForgetVerifyScreen,
  },
} satisfies Feature;
