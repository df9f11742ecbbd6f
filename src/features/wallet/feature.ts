import type { Feature } from '@/core/feature';
import { store } from '@/core/store/store';
import { registerBusinessCurrency } from '@/core/utils/number';

export const walletFeature = {
  atStart: { setUp: () => registerBusinessCurrency(businessId => store.getState().wallet.currency[businessId]) },
} satisfies Feature;
