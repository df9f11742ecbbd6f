import { navigate } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useHasPinCode } from './useHasPinCode';

/** For what can only be undone with the PIN, such as locking a chat: who has none sets one first, and it goes on then. */
export function useRequirePinCode() {
  const hasPinCode = useHasPinCode();
  return (action: () => void) => {
    if (hasPinCode) return action();
    navigate(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, { screenType: PinCodeSetupType.TYPE_SETUP, callback: action });
  };
}
