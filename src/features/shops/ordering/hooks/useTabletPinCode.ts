/*
 * Checks and changes a tablet PIN and reports each result as an Outcome, so callers look at
 * `success` or `error` and need no try block. Both PINs are hashed first; a change then goes
 * through setSecret, which gets the new digest, the request to send and a way to check the new
 * PIN.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { showSuccess } from '@/core/utils/feedback';
import { encodeMd5 } from '@/core/utils/passwordHash';
import { setSecret } from '@/features/account/data/setSecret';

interface Outcome {
  success?: true;
  /** Why it failed. */
  error?: string;
}

/**
 * Takes a request that has already been started. The await has to stay inside the try, or a
 * rejection would escape to the caller.
 */
async function outcomeOf(request: Promise<unknown>): Promise<Outcome> {
  try {
    await request;
    return { success: true };
  } catch (error) {
    return { error: asFailure(error).message };
  }
}

/** Checks and changes the PIN of a business's tablets. Only digests leave the device. */
export function useTabletPinCode(business_id: string) {
  const { t } = useTranslation();
  const validate = (pincode: string) => businessApis.validateTabletPinCode({ business_id, pincode });
  return {
    validateTabletPinCode: (pin: string) => outcomeOf(validate(encodeMd5(pin))),
    /** `pin` has been validated. */
    async changeTabletPinCode(pin: string, newPin: string) {
      const [old_pincode, new_pincode] = [encodeMd5(pin), encodeMd5(newPin)];
      const outcome = await outcomeOf(
        setSecret({
          secret: new_pincode,
          send: () => businessApis.changeTabletPinCode({ business_id, old_pincode, new_pincode }),
          // Validating with the new digest shows whether the change has taken effect, without
          // sending it again.
          checkNew: () => validate(new_pincode),
        }),
      );
      // A failure isn't shown here; the caller has to show `error`.
      if (outcome.success) showSuccess(t('msg_change_pin_code_success'));
      return outcome;
    },
  };
}
