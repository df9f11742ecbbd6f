/*
 * Checks which business's benefit is offered, with a store that holds nothing but a fixed list of
 * businesses.
 */
import { configureStore } from '@reduxjs/toolkit';
import { expect, test } from 'vitest';
import { registerStore } from '@/core/store/store';
import { getBenefitBusinessId, setLastBusinessBenefitId } from './kioskPreferences';

test('the benefit used last is offered again, unless its business has ended it', () => {
  const withBenefits = (...ids: string[]) => {
    const myBusinessList = ['a', 'b', 'c'].map(id => ({
      id,
      is_active: true,
      state: 'validated',
      is_active_benefit: ids.includes(id),
    }));
    registerStore(configureStore({ reducer: { business: () => ({ myBusinessList }) } }) as never);
    return getBenefitBusinessId();
  };
  expect(withBenefits('b', 'c')).toBe('b');
  setLastBusinessBenefitId('c');
  // The stored c outlives each new store: it wins while it has a benefit, gives way to b, and
  // without benefits nothing is offered.
  expect([withBenefits('b', 'c'), withBenefits('b'), withBenefits()]).toEqual(['c', 'b', undefined]);
});
