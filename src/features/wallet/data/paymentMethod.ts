import { storage } from '@/core/storage/keyValue';
import { onLocalDataCleared } from '@/core/storage/personal';

/** The key of the default payment method, which is stored as plain text. */
export const PAYMENT_METHOD = 'PAYMENT_METHOD';

/** In a browser, a sign-out leaves keys without the app's prefix alone. */
export const forgetPaymentMethodAtSignOut = () => onLocalDataCleared(() => storage.delete(PAYMENT_METHOD));
