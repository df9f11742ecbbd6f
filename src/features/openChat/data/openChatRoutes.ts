import { navigate, navigationRef, replaceWith } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { CountryCodes } from '@/features/addresses/functions/countryList';
import { navigateToEventList } from '@/features/chat/data/opening/openChat';

/** Opens a room's posts. For a locked room they take the PIN screen's place, so that going back skips it. */
export function openRoomPosts({ id, is_lock }: { id: string; is_lock?: boolean | null }) {
  if (!is_lock) return navigateToEventList(id);
  navigate(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, {
    screenType: PinCodeSetupType.TYPE_VALIDATE,
    callback: () => navigationRef.dispatch(replaceWith(ScreenConstant.EVENT_LIST_SCREEN, { groupId: id, key: id })),
  });
}

export const chooseCountries = (code: CountryCodes, callback: (countries: CountryCodes) => void) =>
  navigate(ScreenConstant.CHOOSE_COUNTRY, { code, global: true, multiSelect: true, callback });
