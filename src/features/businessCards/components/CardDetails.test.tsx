/*
 * Mounts a card once masked and once not, and checks which phone numbers and e-mail address appear
 * in the page's text.
 */
import { expect, test } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { CardDetails } from './CardDetails';

const card = { user_id: 'ann', phone_numbers: ['+61491570110', '+84912345678'], email: 'ann@example.com' };

test.each([
  ["somebody else's", true, ['(+61) ***-***-110', '(+84) ***-***-678', '***@example.com']],
  ['one that was sent', false, ['(+61) 491-570-110', '(+84) 912-345-678', 'ann@example.com']],
])('the numbers and the address on a card: %s', async (_, isMasked, shown) => {
  const { unmount } = await mount(<CardDetails card={card} isMasked={isMasked} />);
  // Read before unmounting, which empties the page, and checked only afterwards, so that a failed
  // expectation leaves nothing mounted.
  const text = document.body.textContent;
  await unmount();
  for (const value of shown) expect(text).toContain(value);
  // Makes sure the start of the address appears nowhere when masked, which finding the masked form
  // would not prove.
  expect(text.includes('ann@')).toBe(!isMasked);
});
