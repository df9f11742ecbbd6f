import i18n from '@/core/i18n/i18n';
import { isPlainRecord } from '@/core/utils/values';

const problems = [
  { code: 'auth/too-many-requests', text: 'invalid_verify_otp_too_many_requests', isWrongCode: false },
  { code: 'auth/invalid-verification-code', text: 'invalid_verify_otp_incorrect', isWrongCode: true },
] as const;

/** What the phone sign-in service means. It names its errors in a field, or only within their text. */
export function readPhoneSignInProblem(error: unknown): { text: string; isWrongCode: boolean } {
  const { code, message } = (error instanceof Error || isPlainRecord(error) ? error : {}) as Record<string, unknown>;
  const known = problems.find(problem => code === problem.code || String(message ?? '').includes(problem.code));
  return { text: i18n.t(known?.text ?? 'error_verify_otp_try_again'), isWrongCode: known?.isWrongCode ?? false };
}
