/*
 * Pins which part of a number or address stays readable.
 */
import { expect, test } from 'vitest';
import { maskEmail, maskPhone } from './maskContact';

// After "(+82)" come 10 digits, so 7 are starred.
test.each([
  ['(+82) 10-1234-5678', '(+82) **-****-*678'],
  ['(+84) 123', '(+84) 123'],
  ['010-1234-5678', ''],
  [undefined, ''],
])('the number %s is masked as "%s"', (phone, masked) => expect(maskPhone(phone)).toBe(masked));

// The last "@" counts: "a@b" gives 3 stars.
test.each([
  ['ann@example.com', '***@example.com'],
  ['a@b@example.com', '***@example.com'],
  ['@example.com', '@example.com'],
  ['ann@', 'ann@'],
  [null, ''],
])('the address %s is masked as "%s"', (email, masked) => expect(maskEmail(email)).toBe(masked));
