/*
 * Checks the state and the wording of the title for limited, expired, free and empty cards.
 */
import { expect, test, vi } from 'vitest';
import { getBusinessCardType } from './getBusinessCardType';

// With the clock fixed at noon UTC the days are exact: 20:00 on the same day is 8 hours off, so 0
// whole days, and noon on 9 April is 30.
vi.useFakeTimers({ now: new Date('2026-03-10T12:00:00Z') });

test.each([
  ['ends later today', { card_limit_type: 'LIMITED', expired_at: '2026-03-10T20:00:00Z' }, 'REMAINING', '0 days'],
  ['ends in a month', { card_limit_type: 'LIMITED', expired_at: '2026-04-09T12:00:00Z' }, 'REMAINING', '30 days'],
  ['was marked as expired, whatever its date', { card_limit_type: 'LIMITED', expired_at: '2026-04-09T12:00:00Z', is_expired: true }, 'EXPIRED', 'Expired'],
  ['is free', { card_limit_type: 'UNLIMITED', is_expired: true }, 'UNLIMITED', 'Unlimited'],
  ['has no end', { card_limit_type: 'LIMITED' }, 'UNLIMITED', 'Unlimited'],
  ['says nothing', {}, 'UNLIMITED', 'Unlimited'],
])('a card that %s', (_, card, type, shown) => {
  const state = getBusinessCardType(card);
  expect(state.type).toBe(type);
  expect(state.title).toContain(shown);
}); // prettier-ignore
