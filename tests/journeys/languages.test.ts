import type { Locator, Page } from '@playwright/test';
import { countryRows } from '@/core/i18n/countryRows';
import { offeredLanguages } from '@/core/i18n/languageRows';
import { LanguageResources, type TextKey, type TextTable } from '@/core/i18n/tables';
import { en } from '@/core/i18n/tables/en';
import { ko } from '@/core/i18n/tables/ko';
import { vi } from '@/core/i18n/tables/vi';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { expect, goOffline, mainTab, pressUntil, test, usedBefore } from './app';
import { openChat } from './room';

/** English last, as the app starts with it. */
const languages = [...offeredLanguages().filter(language => language !== 'en'), 'en'] as const;

const tabs = [
  'menu_bottom_tab_contact',
  'menu_bottom_tab_message',
  'menu_bottom_tab_map',
  'title_folder_open_chat',
  'menu_bottom_tab_more',
] as const satisfies TextKey[];

const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name, exact: true }).last();
const row = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

/** By their names, which begin with the badge where there is one. */
async function expectTabs(page: Page, words: TextTable) {
  for (const tab of tabs) {
    const name = new RegExp(`^(\\d+ )?${words[tab]}$`);
    await expect(page.getByRole('tab', { name, includeHidden: true })).toBeAttached();
  }
}

async function openLanguages(page: Page) {
  await page.getByRole('tab', { name: en.menu_bottom_tab_more }).click();
  await page.getByRole('button', { name: en.title_setting, exact: true }).click();
  const languages = heading(page, en.title_setting_languages);
  await pressUntil(page.getByRole('button', { name: en.title_setting_languages, exact: true }), languages);
}

async function choose(page: Page, name: string, okay: string) {
  const confirm = page.getByRole('dialog').getByRole('button', { name: okay, exact: true });
  await pressUntil(row(page, name), confirm);
  await confirm.click();
  // While it fades out, it looks like the next question.
  await expect(confirm).toHaveCount(0);
}

test('every language is there as soon as it is chosen, on the screens beneath as well', async ({ openAppAs }) => {
  test.slow();
  const page = await openAppAs('emma');
  await openLanguages(page);
  let words: Record<TextKey, string> = en;
  for (const language of languages) {
    await choose(page, countryRows[language][0], words.btn_app_ok);
    words = { ...en, ...(await LanguageResources[language]!()) };
    await expect(heading(page, words.title_setting_languages)).toBeVisible();
    // The settings and the tabs lie under this screen, and nobody has gone back to them.
    await expect(page.getByRole('heading', { includeHidden: true, name: words.title_setting_display })).toHaveCount(1);
    await expectTabs(page, words);
  }
});

test('what was typed at the sign-in is still there in another language', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await page.getByRole('tab', { name: en.menu_bottom_tab_more }).click();
  await page.getByRole('textbox', { name: en.title_login_phone_number }).fill('01055550123');
  await page.getByRole('textbox', { name: en.title_login_password }).fill('Sunday-Soup7!');
  await page.getByRole('button', { name: en.title_setting_languages, exact: true }).click();
  await choose(page, countryRows.vi[0], en.btn_app_ok);
  await expect(heading(page, vi.title_setting_languages!)).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('textbox', { name: vi.title_login_phone_number! })).toHaveValue('01055550123');
  await expect(page.getByRole('textbox', { name: vi.title_login_password! })).toHaveValue('Sunday-Soup7!');
});

test('a language chosen without a connection stays, and the server learns of it', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  await openLanguages(page);
  const goOnline = await goOffline(page);
  await choose(page, 'Tiếng Việt', en.btn_app_ok);
  await expect(heading(page, vi.title_setting_languages)).toBeVisible();
  await goOnline();

  await page.reload();
  await expectTabs(page, vi);
  const tablet = await new Device(server).signInAs('emma');
  const storedLanguage = async () =>
    (await tablet.call('social/account/profile', { uid: tablet.uid })).user.target_language;
  await expect.poll(storedLanguage).toBe('vi');
  await expectTabs(page, vi);
});

test('texts that a browser could not fetch offline come once it is connected again', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openLanguages(page);
  await page.context().setOffline(true);
  await choose(page, 'Tiếng Việt', en.btn_app_ok);
  await expect(page.locator('html')).toHaveAttribute('lang', 'vi');
  await expectTabs(page, en);

  await page.context().setOffline(false);
  await expectTabs(page, vi);
});

test('for translators, a long press offers the language with the code of every text', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openLanguages(page);
  await row(page, '한국어').click({ delay: 700 });
  const asked = page.waitForRequest(request => request.headers()['accept-language'] === 'aq');
  await choose(page, '한국어 (Dev)', en.btn_app_ok);
  await expect(heading(page, /^\(T\d+\) 언어$/)).toBeVisible();
  await asked;
});

test('a start brings the texts of its own language and of no other', async ({ openApp }) => {
  const page = await openApp({ remembers: { ...usedBefore, DARO_LANGUAGE: 'ko' } });
  await expect(page.getByRole('tab', { name: ko.menu_bottom_tab_contact })).toBeVisible();
  const tables = await page.evaluate(async () => {
    const files = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
    const scripts = await Promise.all(files.map(async ({ name }) => (await fetch(name)).text()));
    // Each table has this text once, and so tells that it is there.
    return scripts.join('').match(/\btitle_app_permissions_note:/g)?.length;
  });
  // English stands in for what a table lacks.
  expect(tables).toBe(2);
});

/** The left edge of the word in an element that may show it in a part of its own, as a search hit is. */
const leftOf = (element: Locator, word: string) =>
  element.evaluate((node, sought) => {
    const texts = document.createTreeWalker(node, NodeFilter.SHOW_TEXT);
    for (let text = texts.nextNode(); text; text = texts.nextNode()) {
      const at = text.nodeValue!.indexOf(sought);
      if (at < 0) continue;
      const range = document.createRange();
      range.setStart(text, at);
      range.setEnd(text, at + sought.length);
      return range.getBoundingClientRect().left;
    }
    throw new Error(`"${sought}" isn't there`);
  }, word);

test('an Arabic name stays in front of what stands beside it, and a long Arabic text begins with its beginning', async ({
  openAppAs,
  server,
}) => {
  const { db } = server.backend;
  const name = 'عمر حسن';
  db.run('UPDATE people SET name = ? WHERE id = ?', name, personByKey('omar').id);
  const omar = await new Device(server).signInAs('omar');
  const { id: group_id } = db.one<{ id: string }>("SELECT id FROM groups WHERE name = 'Brunswick Rovers'")!;
  const pin = async (device: Device, message: string) => {
    const { message_id } = await device.call('chat/message/send', { group_id, type: 'TEXT', content: { message } });
    await device.call('chat/message/pin', { group_id, message_id });
  };
  await pin(omar, 'Kickoff at 7');
  await omar.call('chat/event/create', { group_id, title: 'Lineup', content_list: [{ content: 'Soon' }] });

  const page = await openAppAs('emma');
  const expectNameFirst = async (text: string, word: string) => {
    const row = page.getByText(text).last();
    await expect(row).toBeVisible();
    expect(await leftOf(row, name), text).toBeLessThan(await leftOf(row, word));
  };
  await openChat(page, 'Brunswick Rovers');
  await expectNameFirst(`${name}: Kickoff at 7`, 'Kickoff');
  await pin(await new Device(server).signInAs('daniel'), 'لدينا كشك في السوق يوم السبت من الصباح الباكر حتى المساء');
  const pinned = page.getByText(/^\W*Daniel Okafor: لدينا/).last();
  await expect(pinned).toBeVisible();
  const { x, width } = (await pinned.boundingBox())!;
  expect(await leftOf(pinned, 'لدينا')).toBeGreaterThan(x);
  expect(await leftOf(pinned, 'لدينا')).toBeLessThan(x + width);
  await page.getByRole('tab', { name: 'Blog' }).last().click();
  await expectNameFirst(`${name} • General`, 'General');

  await page.goto(server.url);
  await mainTab(page, en.menu_bottom_tab_message).click();
  await page.getByRole('button', { name: 'Search', exact: true }).last().click();
  await page.getByRole('textbox', { name: 'Search' }).last().fill('kickoff');
  await expectNameFirst(`${name}: Kickoff at 7`, 'Kickoff');
});
