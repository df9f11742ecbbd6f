import i18n from '@/core/i18n/i18n';
import { navigate, goBack, pop, push } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PinReset } from '@/core/network/services/auth';
import { authApi } from '@/core/network/services/registry';
import { getSalt } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';
import { createPassword } from '@/core/utils/passwordHash';
import { changePin, noteThatPinExists, resetPin, setFirstPin } from '../data/pinCode';

// Every PIN in here is a digest already: the digits stay on the screen where they are typed.

const ask = <Answer>(request: () => Promise<Answer>, done: (answer: Answer) => unknown) => underOverlay(request, done);

/** Sets the first PIN. */
export const usePinCodeSetup = (_screenType?: PinCodeSetupType, callback?: () => void) => ({
  pinCodeSetUp: (request: { pincode: string }) =>
    ask(
      () => setFirstPin(request.pincode),
      () => {
        noteThatPinExists();
        showSuccess(i18n.t('msg_client_pin_code_setup_success'));
        callback?.();
        goBack();
      },
    ),
});

/** Has the server judge a PIN; whoever asked goes on from there. */
export const usePinCodeValidate = (callback?: (pincode: string) => void) => ({
  pinCodeValidate: (request: { pincode: string }) =>
    ask(
      () => authApi.pinCodeValidate(request),
      answer => {
        if (!answer) return undefined;
        // It may have been set on another device.
        noteThatPinExists();
        return callback?.(request.pincode);
      },
    ),
});

export const usePinCodeChange = () => ({
  pinCodeChange: (request: { old_pincode?: string; new_pincode: string }) =>
    ask(
      () => changePin(request),
      () => {
        showSuccess(i18n.t('msg_client_pin_code_change_success'));
        navigate(ScreenConstant.LOGIN_AND_SECURE);
      },
    ),
});

/** The password opens the way to a new PIN. */
export const usePinCodeForgot = (screenType: PinCodeSetupType = PinCodeSetupType.TYPE_FORGET) => ({
  pinCodeForgot: (password: string) =>
    ask(
      () => authApi.pinCodeForgot({ password: createPassword(password, getSalt()) }),
      // A screen that asked for the forgotten PIN lies below, with what it is to open, and is needed again.
      ({ verify_code }) => push(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, { screenType, verify_code }),
    ),
});

/** Sets the new PIN and leads back to where the old one was missed, past the screen of the proof. */
export const usePinCodeForgotValidate = (_screenType?: PinCodeSetupType) => ({
  pinCodeForgotValidate: (request: PinReset) =>
    ask(
      () => resetPin(request),
      () => pop(2),
    ),
});
