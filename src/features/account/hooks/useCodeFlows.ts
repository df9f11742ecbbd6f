/*
 * Offers the code flows to screens as hooks that each wrap one function. The functions are read
 * once when the module loads, so they stay the same between renders, though the object around them
 * is new.
 */
import * as flows from '../data/codeFlows';

const { register, registerValidate, forgotPassword, validateForgotPassword } = flows;
const { changePhoneValidate, changeEmailValidate, sendFailedOTP } = flows;

export const useRegister = () => ({ register });
export const useRegisterValidate = () => ({ registerValidate });
export const useForgotPassword = () => ({ forgotPassword });
export const useForgotPasswordValidate = () => ({ validateForgotPassword });
export const useChangePhoneValidate = () => ({ changePhoneValidate });
export const useChangeEmailValidate = () => ({ changeEmailValidate });
export const useFailedOTP = () => ({ sendFailedOTP });
