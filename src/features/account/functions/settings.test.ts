/*
 * Checks the build comparison, the contents of the settings menus and the e-mail rule by calling
 * them directly, without a screen or a store.
 */
import { expect, test } from 'vitest';
import { yupEmail } from './emailRule';
import { getSecurityMenu, getSettingMenu, isNewerBuild } from './settingMenus';

// The case of 100 against "99" guards the comparison as numbers: as texts, "100" would sort before
// "99".
test.each([
  ['nothing has been announced', undefined, '12', false],
  ['the announcement holds no number', Number.NaN, '12', false],
  ['this is the newest build', 12, '12', false],
  ['a build of more digits is newer', 100, '99', true],
  ['the device doesn’t know its build', 13, '', false],
])('an update is offered: %s', (_, announced, installed, expected) => {
  expect(isNewerBuild(announced, installed)).toBe(expected);
});

test('a guest has nothing to sign out of, and a PIN can be changed only once there is one', () => {
  const itemsOf = (menu: ReturnType<typeof getSettingMenu>) => menu.flatMap(({ items }) => items);
  expect(itemsOf(getSettingMenu(true))).toContain('title_setting_logout');
  // One language item, one font size item and three support items; a new guest item changes this
  // count.
  expect(itemsOf(getSettingMenu(false))).toHaveLength(5);
  expect(itemsOf(getSettingMenu(false))).not.toContain('title_setting_logout');
  expect(itemsOf(getSecurityMenu(false))).not.toContain('title_client_pin_code_change');
  expect(itemsOf(getSecurityMenu(true))).not.toContain('title_client_pin_code_setup');
});

// The rule answers true or an error text, hence the strict comparison. An empty address passes.
test.each([
  ['', true],
  ['mina+chat@post.example.com', true],
  ['mina', false],
  ['mina@post .com', false],
  ['@post.com', false],
])('the address "%s" is good: %s', (address, isGood) => {
  expect(yupEmail()(address) === true).toBe(isGood);
});
