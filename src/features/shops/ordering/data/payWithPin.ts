import { eq } from 'drizzle-orm';
import i18n from '@/core/i18n/i18n';
import { push } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { interactions } from '@/core/platform/interactions';
import { database } from '@/core/storage/database/database';
import { getUid } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { store } from '@/core/store/store';
import { showAlertDialog, showError } from '@/core/utils/feedback';

/** Gets the PIN's digest, which is as secret as the PIN. */
type OnPin = (digest: string) => void;

/** A PIN that was set a moment ago may not stand in the stored profile yet, and an older one not in the slice. */
async function hasPinCode(): Promise<boolean> {
  if (store.getState().profile.profile?.has_set_pincode) return true;
  const [own] = await database.query(profileSchema, eq(profileSchema.id, getUid() ?? '')).fetch();
  return Boolean(own?.has_set_pincode);
}

export function navigateToPinCodeScreen(hasPin: boolean, onPin: OnPin): void {
  const askForPin = () =>
    push(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, {
      screenType: PinCodeSetupType.TYPE_PAYMENT,
      callback: digest => digest && onPin(digest),
    });
  if (hasPin) return askForPin();
  push(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, {
    screenType: PinCodeSetupType.TYPE_SETUP,
    // Setting a first PIN doesn't hand it over, and closes its screen afterwards. The payment needs it all the same.
    callback: () => void interactions.runAfter(askForPin),
  });
}

export function showDialogNotPinCode(hasPin: boolean, onPin: OnPin): void {
  showAlertDialog({
    message: i18n.t('title_client_preview_not_pincode_setup_description'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel' },
      {
        text: i18n.t('btn_client_preview_pincode_setup'),
        style: 'default',
        onPress: () => navigateToPinCodeScreen(hasPin, onPin),
      },
    ],
  });
}

/**
 * The app's own card payment needs the PIN, unless there is nothing to pay. Returns whether it is asked for; the payment
 * then goes on from `onPin`, or not at all.
 */
export function needOpenPinCodeVerify(onPin: OnPin, isCardPay: boolean, amount?: number | string | null): boolean {
  if (!isCardPay || !(Number(amount) > 0)) return false;
  void hasPinCode()
    .then(hasPin => (hasPin ? navigateToPinCodeScreen : showDialogNotPinCode)(hasPin, onPin))
    .catch(() => showError(i18n.t('error_view_file_error')));
  return true;
}

/** Says so if the card payment has no card. */
export function isShowErrorTovikPay(isCardPay: boolean, cardId?: string | null, amount?: number | null): boolean {
  const isMissing = isCardPay && !cardId && (amount ?? 0) > 0;
  if (isMissing) showError(i18n.t('msg_client_payment_not_card_add'));
  return isMissing;
}
