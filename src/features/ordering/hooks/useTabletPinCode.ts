import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { showSuccess } from '@/core/utils/feedback';
import { encodeMd5 } from '@/core/utils/passwordHash';

interface Outcome {
  success?: true;
  /** Why it failed. */
  error?: string;
}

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
  return {
    validateTabletPinCode: (pin: string) =>
      outcomeOf(businessApis.validateTabletPinCode({ business_id, pincode: encodeMd5(pin) })),
    async changeTabletPinCode(pin: string, newPin: string) {
      const outcome = await outcomeOf(
        businessApis.changeTabletPinCode({
          business_id,
          old_pincode: encodeMd5(pin),
          new_pincode: encodeMd5(newPin),
        }),
      );
      if (outcome.success) showSuccess(t('msg_change_pin_code_success'));
      return outcome;
    },
  };
}
