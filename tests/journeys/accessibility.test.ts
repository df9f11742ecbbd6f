// axe-core on the main screens and modals. Each feature adds its own to the table.
import type { Page } from '@playwright/test';
import axe from 'axe-core';
import { lightTheme } from '@/core/ui/theme/theme';
import { expect, test, usedBefore } from './app';

type Role = Parameters<Page['getByRole']>[0];
type Element = [role: Role, name?: string | RegExp];

interface Place {
  name: string;
  who: 'newcomer' | 'guest' | 'emma';
  /** Pressed one after the other; a name alone is a button's. */
  way: (Element | string)[];
  /** Is there once the place has loaded. */
  shows: Element;
}

const chats: Element = ['tab', /Chat$/];
const friends: Element = ['tab', /Friends$/];
const more: Element = ['tab', /My Vemo$/];
const settings = [more, 'Settings'];
const profile = [...settings, 'My Profile'];
const security = [...settings, 'Security and Account Management'];
const dialog: Element = ['dialog'];

const places: Place[] = [
  { name: 'welcome', who: 'newcomer', way: [], shows: ['button', 'Skip'] },
  { name: 'permissions', who: 'newcomer', way: ['Skip'], shows: ['heading', /^Allow access/] },
  { name: 'login', who: 'guest', way: [], shows: ['button', 'Log In'] },
  { name: 'registration', who: 'guest', way: ['Sign Up'], shows: ['textbox', 'Full Name'] },
  { name: 'countries', who: 'guest', way: [['button', /^Choose Country/]], shows: ['radio', /Vietnam/] },
  { name: 'an alert', who: 'guest', way: ['Change'], shows: dialog },
  { name: 'friends', who: 'emma', way: [friends, 'Not now'], shows: ['button', /^김민지/] },
  { name: 'chats', who: 'emma', way: [chats], shows: ['button', /^김민지/] },
  { name: 'a chat room', who: 'emma', way: [chats, ['button', /^김민지/]], shows: ['textbox'] },
  { name: 'more', who: 'emma', way: [more], shows: ['button', 'Settings'] },
  { name: 'settings', who: 'emma', way: settings, shows: ['button', 'My Profile'] },
  { name: 'languages', who: 'emma', way: [...settings, 'Languages'], shows: ['radio', 'English'] },
  { name: 'notification settings', who: 'emma', way: [...settings, 'Notifications'], shows: ['switch'] },
  { name: 'terms in a frame', who: 'emma', way: [...security, 'Delete Account'], shows: ['checkbox'] },
  { name: 'a PIN', who: 'emma', way: [...security, 'Set pin code'], shows: ['textbox'] },
  { name: 'own profile', who: 'emma', way: profile, shows: ['button', 'Update name'] },
  { name: 'an input dialog', who: 'emma', way: [...profile, 'Update name'], shows: dialog },
  { name: 'an action sheet', who: 'emma', way: [...profile, 'Gender Female'], shows: dialog },
];

const { color } = lightTheme;

/** The theme is given, and these of its colours fall short of the contrast asked for. Any other pair is a finding. */
const excusedContrasts: [text: string, background: string][] = [
  [color.text[60], color.background.primary],
  [color.text[60], color.interface[20]],
  [color.tab.inactive, color.background.primary],
  [color.secondary, color.background.primary],
];

function isExcused({ any: [check] }: axe.NodeResult) {
  const { fgColor, bgColor } = (check?.data ?? {}) as { fgColor?: string; bgColor?: string };
  return excusedContrasts.some(pair => pair.join().toLowerCase() === `${fgColor},${bgColor}`);
}

async function seriousFindings(page: Page) {
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate(async () => {
    // What is still fading in has paler colours. A spinner never finishes.
    const ending = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations !== Infinity);
    await Promise.allSettled(ending.map(animation => animation.finished));
    return (window as unknown as { axe: typeof axe }).axe.run({ resultTypes: ['violations'] });
  });
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes
        .filter(node => id !== 'color-contrast' || !isExcused(node))
        .map(({ html, failureSummary }) => `${id}: ${failureSummary} ${html}`),
    );
}

function find(page: Page, element: Element | string) {
  const [role, name]: Element = typeof element === 'string' ? ['button', element] : element;
  return page.getByRole(role, { name, exact: true }).last();
}

for (const { name, who, way, shows } of places) {
  test(`no serious finding: ${name}`, async ({ openApp, openAppAs }) => {
    const page = await (who === 'emma' ? openAppAs(who) : openApp({ remembers: who === 'guest' ? usedBefore : {} }));
    for (const step of way) await find(page, step).click();
    await expect(find(page, shows)).toBeVisible();
    // A pressed button takes a moment to get its full colour back.
    await expect.poll(() => seriousFindings(page)).toEqual([]);
  });
}
