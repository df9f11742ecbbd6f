import type { OtpSentAnswer, OtpVerifiedAnswer } from '@/core/network/answers/account';
import { isEmail, isPhone, phoneDigits } from '../kernel/accounts';
import type { Call } from '../kernel/calls';
import { optionalNumber, optionalText, text, type Body } from '../kernel/reading';
import { badRequest, Code, Refusal } from '../kernel/refusal';

/** What a code or a check of the password is for, by the app's numbers. */
export const Purpose = { REGISTER: 1, FORGOT_PASSWORD: 3, DELETE_ACCOUNT: 6, CHANGE_PHONE: 7, CHANGE_EMAIL: 10 };

/** A code's id or its proof, with what the code was asked for. A caller may leave that unsaid. */
interface Meant {
  value: string;
  purpose?: number;
}

const codeExpired = () => new Refusal(Code.CODE_EXPIRED, 'code_expired');

/** Whatever is unknown here, a new code helps. */
function meantBy(call: Call, kind: 'code' | 'proof', handle = ''): Meant {
  try {
    return call.codes.resume<Meant>(kind, handle);
  } catch {
    throw codeExpired();
  }
}

export function sendCode(body: Body, call: Call): OtpSentAnswer {
  const [target, purpose] = [text(body.target), optionalNumber(body.action)];
  if (!isEmail(target) && !isPhone(phoneDigits(target))) throw badRequest('target_invalid');
  return { otp: { id: call.codes.open<Meant>('code', { value: call.codes.send(target), purpose }) } };
}

export function verifyCode(body: Body, call: Call): OtpVerifiedAnswer {
  const { value: id, purpose } = meantBy(call, 'code', optionalText(body.otp_id));
  const value = call.codes.verify(text(body.target), text(body.otp), id);
  return { token: call.codes.open<Meant>('proof', { value, purpose }) };
}

/** Spends a token that shows that the caller answers under this number or address. */
export type SpendProof = (call: Call, token: string, target: string, purpose: number) => void;

export const spendCodeProof: SpendProof = (call, token, target, purpose) => {
  const proof = meantBy(call, 'proof', token);
  call.codes.close(token);
  call.codes.requireProof(proof.value, target);
  if ((proof.purpose ?? purpose) !== purpose) throw codeExpired();
};

/** A token of the service that signs phone numbers in, which knows no purposes. */
export const spendPhoneSignIn: SpendProof = (call, token, target) => call.codes.requireProof(token, target);
