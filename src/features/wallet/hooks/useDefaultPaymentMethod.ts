import { useStoredText } from '@/core/storage/useStoredValue';
import { PAYMENT_METHOD } from '../data/paymentMethod';

/** The payment method that the person has chosen as their default. */
export function useDefaultPaymentMethod() {
  const [defaultPaymentMethod, setPaymentMethod] = useStoredText(PAYMENT_METHOD);
  return { defaultPaymentMethod, setPaymentMethod };
}
