import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { PinCodeSetupType } from '../constants/pinCodeSetupType';
import { useHasPinCode } from './useHasPinCode';

/** For what can only be undone with the PIN, such as locking a chat: who has none sets one first, and it goes on then. */
export function useRequirePinCode() {
  const hasPinCode = useHasPinCode();
  return (action: () => void) => {
    if (hasPinCode) return action();
    navigate(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, { screenType: PinCodeSetupType.TYPE_SETUP, callback: action });
  };
}
