/*
 * Checks where a link opens, depending on its scheme and host.
 */
import { expect, test } from 'vitest';
import { linkPlace } from './linkPlace';

const host = 'https://go.vemo.example';

// The host may be given with or without its scheme. The third address merely begins with the
// host's name, so comparing prefixes would wrongly send it to the system.
test.each([
  ['https://go.vemo.example/group/7', host, 'system'],
  ['HTTPS://GO.vemo.example/group/7', 'go.vemo.example', 'system'],
  ['https://go.vemo.example.evil.example', host, 'view'],
  ['https://elsewhere.example', host, 'view'],
  ['https://elsewhere.example', '', 'view'],
  ['https://elsewhere.example', undefined, 'view'],
  ['about:blank', host, 'view'],
  ['tel:0212345678', host, 'system'],
  ['mailto:help@vemo.example', undefined, 'system'],
  ['javascript:alert(1)', host, 'nowhere'],
  ['file:///data/user/0', host, 'nowhere'],
  ['intent://pay#Intent;end', host, 'nowhere'],
] as const)('%s with the host %j: %s', (address, linkHost, place) => {
  expect(linkPlace(address, linkHost)).toBe(place);
});
