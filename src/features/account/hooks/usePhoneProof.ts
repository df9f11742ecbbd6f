/*
 * Finishes what a phone number was proved for. The hook returns one function that takes the proof
 * token and, by the route's type, starts a registration, a password reset, a number change or a
 * PIN reset. The first three are dispatched with callbacks from here, which hide the loading
 * overlay and then move on or show the failure; the PIN reset runs through its own hook.
 */
import { useNavigation } from '@react-navigation/native';
import { getGrandFatherScreen, replaceWith, returnTo } from '@/core/navigation/navigation';
import type { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { SignInAnswer } from '@/core/network/answers/account';
import { asFailure } from '@/core/network/failure';
import { getUid } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { VerifyCodeType } from '../constants/accountTypes';
import {
  changePhoneNumberValidate,
  forgotPasswordValidate,
  registerValidate,
  type RegisterValidateRequest,
} from '../data/accountActions';
import { usePinCodeForgotValidate } from './usePinCode';

/** What opens the screen over the phone sign-in service. */
export interface PhoneCodeRoute {
  type: VerifyCodeType;
  payload: {
    /** International, with its "+". */
    phone: string;
    /** Of a registration: what completes it. */
    request?: RegisterValidateRequest;
    /** Of a new number: the handle of the change. */
    code?: string;
    /** Of a forgotten PIN. */
    screenType?: PinCodeSetupType;
  };
}

/** Gives what the service's proof of a number completes, by what the number was proved for. */
export function usePhoneProof({ type, payload }: PhoneCodeRoute, showFailure: (text: string) => void) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { pinCodeForgotValidate } = usePinCodeForgotValidate(payload.screenType);
  const { phone, request, code = '' } = payload;

  // Shared by the three dispatched requests. The overlay goes first, so that the message isn't
  // shown beneath it.
  const onFailure = (error: unknown) => {
    hideLoading();
    showFailure(asFailure(error).message);
  };

  const openNewPassword = (data: SignInAnswer) => {
    hideLoading();
    navigation.dispatch(replaceWith(ScreenConstant.RESET_PWD, { data, phone }));
  };

  // The new number is written to the person's own stored profile without waiting for the write, so
  // leaving the screen doesn't depend on it. Where there is no screen two levels up, the main
  // screen is the way out.
  const leaveWithNewNumber = () => {
    hideLoading();
    void SocialStoreImpl.insertOrUpdateProfiles([{ id: getUid() ?? '', phone }]);
    returnTo(getGrandFatherScreen() ?? { name: ScreenConstant.MAIN });
  };

  const validatePwd = (token: string) =>
    dispatch(forgotPasswordValidate({ phone, token, callback: { onSuccess: openNewPassword, onFailure } }));

  const validatePhoneNumberChange = (token: string) => {
    // The overlay shown at the start is hidden by both outcomes; a further outcome would have to
    // hide it too.
    const callback = { onStart: showLoading, onSuccess: leaveWithNewNumber, onFailure };
    dispatch(changePhoneNumberValidate({ request: { code, token }, phone, callback }));
  };

  return (token: string) => {
    switch (type) {
      case VerifyCodeType.REGISTER:
        // The token is spread in last, so it wins over one in the request. Only a failure comes
        // back here.
        dispatch(registerValidate({ request: { ...request, token }, callback: { onFailure } }));
        break;
      case VerifyCodeType.FORGOT_PASSWORD:
        validatePwd(token);
        break;
      case VerifyCodeType.CHANGE_PHONE:
        validatePhoneNumberChange(token);
        break;
      case VerifyCodeType.FORGOT_PINCODE:
        // No failure callback is handed over, so showFailure isn't called for this case.
        void pinCodeForgotValidate({ account: phone, token });
        break;
      default:
    }
  };
}
