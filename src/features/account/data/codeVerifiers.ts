import { authApi } from '@/core/network/services/registry';
import { phoneSignIn } from '@/core/platform/phoneSignIn';
import type { PhoneConfirmation } from '@/core/platform/phoneSignIn/types';
import { waitForConditionWithTimeout } from '@/core/utils/timing';

export interface VerifierCallback {
  onToggleLoading: (isBusy: boolean) => void;
  /** With the proof that the code was right. */
  onVerificationSuccess: (token: string) => void;
  onVerificationFailed: (error: unknown) => void;
}

/** Sends one-time codes and checks what was typed. It tells all by its callback, and never throws. */
export abstract class CodeVerifier {
  constructor(protected readonly callBack: VerifierCallback) {}

  abstract getOTP(target: string): Promise<void>;
  abstract verifyOTP(code: string): Promise<void>;

  resendOtp(target: string) {
    return this.getOTP(target);
  }

  protected async tell(work: () => Promise<void>) {
    this.callBack.onToggleLoading(true);
    try {
      await work();
    } catch (error) {
      this.callBack.onVerificationFailed(error);
    } finally {
      this.callBack.onToggleLoading(false);
    }
  }
}

/** Codes of the back-end. */
export class MyVerifyOTP extends CodeVerifier {
  /** Of the newest code: an older one is no longer good. */
  private otpId: string | number = '';
  private sending?: Promise<void>;

  constructor(
    private readonly dataRequest: { target: string; name?: string; action?: number },
    callBack: VerifierCallback,
  ) {
    super(callBack);
  }

  getOTP(target: string) {
    this.sending = this.tell(async () => {
      const { otp } = await authApi.sendOtp({ ...this.dataRequest, target });
      this.otpId = otp.id;
    });
    return this.sending;
  }

  verifyOTP(code: string) {
    const { action, target } = this.dataRequest;
    return this.tell(async () => {
      // On a slow line the code is there before its id.
      await this.sending;
      const { token } = await authApi.verifyOtp({ action, otp: code, target, otp_id: this.otpId });
      this.callBack.onVerificationSuccess(token);
    });
  }
}

/** Codes of the service that signs phone numbers in. */
export class FirebaseVerifyOTP extends CodeVerifier {
  private confirm?: PhoneConfirmation;

  private readonly confirmCondition = () => this.confirm !== undefined;

  getOTP(phone: string) {
    return this.tell(async () => {
      this.confirm = await phoneSignIn.sendCode(phone);
    });
  }

  /** The code can be typed before the service has said that it was sent. */
  verifyOTP(code: string) {
    return this.tell(async () => {
      await waitForConditionWithTimeout(this.confirmCondition);
      const user = await this.confirm!.confirm(code);
      this.callBack.onVerificationSuccess(await user.getIdToken());
    });
  }
}
