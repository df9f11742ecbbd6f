/*
 * Tests how texts are filled, given a direction and looked up, then compares the tables of the
 * languages with the English one. Lookups go through one shared `i18n` object, so its language is
 * set back after each test. The table checks load their texts through `LanguageResources` and
 * accept only the differences listed in `ownPlaces` and `ownTags`. Some checks read the source
 * folders by relative path, so the tests must be started from the project's root.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { formatText } from './format';
import i18n from './i18n';
import { spokenLanguages } from './languageRows';
import { inDirectionOf, inReadingOrder } from './languages';
import { LanguageResources, type TextKey, type TextTable } from './tables';
import { en } from './tables/en';

// The promise is returned so that the next test starts only once English is back.
afterEach(() => i18n.changeLanguage('en'));

// A count is compared without its tags: "<b>12</b>" is read as "12" and takes "days". The
// direction comes from the sentence without its places: "[] posted" begins with a Latin letter, so
// an Arabic name in front calls for the mark U+200E. "Reply to" already begins the right way and
// gets none.
test.each([
  ['in order', '%s ~ %s', ['08:00', '18:00'], '08:00 ~ 18:00'],
  [
    'by number, wherever they stand',
    '%s2 added %s1 to the chat room.',
    ['Kim', 'Lan'],
    'Lan added Kim to the chat room.',
  ],
  ['one of something', 'Overdue by %s {day|days}', [1], 'Overdue by 1 day'],
  ['several, highlighted', '%s {day|days}', ['<b>12</b>'], '<b>12</b> days'],
  ['a name in Arabic at the beginning', '[%s] posted a new update', ['ليلى'], '\u200E[ليلى] posted a new update'],
  ['a Latin name in an Arabic sentence', '%s نشر تحديثًا', ['Emma'], '\u200FEmma نشر تحديثًا'],
  ['a sentence that begins with its own words', 'Reply to %s', ['ليلى'], 'Reply to ليلى'],
  ['more values than places', '%s minute', [5, 7], '5 minute'],
  ['fewer values than places', '%s of %s', [1], '1 of '],
  ['nothing to fill', 'Today', ['x'], 'Today'],
  ['a name that looks like a place', '%s and %s', ['%s2', "$& $1 $'"], "%s2 and $& $1 $'"],
])('filling a text: %s', (_, text, values, filled) => {
  expect(formatText(text, ...values)).toBe(filled);
  // Importing `format.ts` adds this method to strings; it must give the same result as the
  // function.
  expect(text.format(...values)).toBe(filled);
});

// The expected mark follows the message, not the name in front of it. A message without a letter
// counts as left to right here. The 600,000 opened tags would exceed the time limit if the search
// for tags took quadratic time.
test.each([
  ['an English message', ['Daniel', 'We have a stall'], ''],
  ['an Arabic message of somebody with a Latin name', ['Daniel', 'لدينا كشك'], '\u200F'],
  ['an Arabic name before English words', ['ليلى', 'News'], '\u200E'],
  ['a message of endless opened tags', ['ليلى', '<'.repeat(600_000)], '\u200E'],
])('a line that is cut loses its end, not its beginning: %s', (_, texts, mark) => {
  expect(inReadingOrder(texts, ': ')).toBe(mark + texts.join(': '));
});

test('a long name that an Arabic sentence begins with can have its own direction', () => {
  // Filling puts U+200F in front, because the sentence's own words are Arabic. That mark counts as
  // the first letter, so the Latin name's direction needs a U+200E before it, and both remain.
  expect(inDirectionOf('Daniel', formatText('%s (أنا)', 'Daniel'))).toBe('\u200E\u200FDaniel (أنا)');
});

describe('looking texts up', () => {
  // A key that isn't in the table comes back unchanged, which lets `getLanguageDataByKey` pass a
  // language's own name through `t`. "constructor" would find an inherited function if the lookup
  // didn't keep to the table's own keys.
  test.each([
    ['a text', 'title_time_today', '오늘'],
    ['no key at all', 'English (Australia)', 'English (Australia)'],
    ['the name of something every object has', 'constructor', 'constructor'],
    ['another case', 'APP_DATE_MMDD', 'APP_DATE_MMDD'],
  ])('%s', async (_, key, text) => {
    await i18n.changeLanguage('ko');
    expect(i18n.t(key)).toBe(text);
  });

  test('a language without texts of its own shows English', async () => {
    await i18n.changeLanguage('tw');
    expect([i18n.language, i18n.t('title_time_today')]).toEqual(['tw', 'Today']);
  });

  test('the newest choice wins, and all subscribers are notified', async () => {
    const heard = vi.fn();
    const stop = i18n.subscribe(heard);
    const before = i18n.current();
    // The three loads overlap, so the result must not depend on which one ends last. The two
    // overtaken choices notify nobody.
    await Promise.all([i18n.changeLanguage('jp'), i18n.changeLanguage('en'), i18n.changeLanguage('vi')]);
    expect([i18n.language, i18n.t('title_time_today')]).toEqual(['vi', 'Hôm nay']);
    expect(heard).toHaveBeenCalledOnce();
    // A new function for the new language lets code that compares by identity notice the change.
    expect(i18n.current().t).not.toBe(before.t);
    stop();
    await i18n.changeLanguage('ko');
    expect(heard).toHaveBeenCalledOnce();
  });

  test('after a restart the stored language is there once its texts are loaded', async () => {
    // The reset makes the imports below create new modules. Storage is imported after it, so that
    // `i18n` reads the same new instance, and is filled before `i18n` loads.
    vi.resetModules();
    const { setLocalStorageItem } = await import('@/core/storage/keyValue');
    setLocalStorageItem('DARO_LANGUAGE', 'ko');
    const { default: restarted } = await import('./i18n');
    expect(restarted.language).toBe('ko');
    await restarted.ready;
    expect(restarted.t('title_time_today')).toBe('오늘');
  });
});

describe('developer languages', () => {
  // Codes from `knownCodes` are written out here; the others depend on the order of the English
  // table, so only their form is checked. An empty text shows its code alone, and a date pattern
  // has none.
  test.each<[language: string, key: TextKey, text: string]>([
    ['en_dev', 'title_app_amount_hour_time', '(T03) %s1 hour %s2 minute'],
    ['vi_dev', 'title_app_date_today', '(T44) Hôm nay'],
    ['en_dev', 'title_message_action_delete', '(T594) Delete'],
    ['en_dev', 'title_friend_me_vererizi', expect.stringMatching(/^\(T\d+\) \(Me\) %s$/)],
    ['en_dev', 'title_announcement_empty', '(T349)'],
    ['en_dev', 'title_login_note', expect.stringMatching(/^\(T137\) Please log in to use the service\.\nRegister/)],
    ['eg_dev', 'title_setting_introduction_version', '(T198) الإصدار %s1 (%s2)'],
    ['ko_dev', 'label_app_back', expect.stringMatching(/^\(L\d+\) /)],
    ['ko_dev', 'app_date_MMDDYYYY', 'YYYY-MM-DD'],
    ['pt_dev', 'Anonymous', '(S01) Visitante'],
    ['de_dev', 'Anonymous', '(S01) Non-member'],
  ])('%s shows the code of %s', async (language, key, text) => {
    await i18n.changeLanguage(language);
    expect(i18n.t(key)).toEqual(text);
  });

  // `developerTable` spreads the English table first, so the keys keep its order in each language
  // and get the same numbers.
  test('a code names one key, the same in every language', async () => {
    const codesOf = async (language: string) =>
      Object.entries(await LanguageResources[language]!()).map(([key, text]) => [
        key,
        text.match(/^\(([A-Z]\d+)\)/)?.[1],
      ]);
    const english = await codesOf('en_dev');
    const codes = english.map(([, code]) => code).filter(Boolean);
    // Without this, a pattern that matched nothing would pass the comparison below with 0 equal to
    // 0.
    expect(codes.length).toBeGreaterThan(1900);
    expect(new Set(codes).size).toBe(codes.length);
    expect(await codesOf('vi_dev')).toEqual(english);
  });
});

/** Which value each place shows, in the order of the values. */
const placesIn = (text: string) =>
  [...text.matchAll(/%s([1-3])?/g)].map(([, number], index) => Number(number ?? index + 1)).sort();

/** These show more or fewer values than the English text. Their callers pass the values either way. */
const ownPlaces: Record<string, TextKey[]> = {
  vi: [
    'title_chat_document_preview_file',
    'error_setting_password_selection_continue',
    'title_setting_advertise_business_other_description',
  ],
  cn: ['title_chat_document_preview_file'],
  es: ['title_invited_install_app', 'title_announcement_post_like'],
};

/** These stress other words than the English text, or offer one more link. */
const ownTags: Record<string, TextKey[]> = {
  vi: [
    'title_register_policy_confirm',
    'title_map_event_list_modal_header',
    'title_setting_advertise_business_other_description',
    'title_post_list_delete_category_des',
  ],
  ko: ['title_map_event_list_modal_header', 'title_post_list_delete_category_des'],
  jp: ['title_map_event_list_modal_header', 'title_post_list_delete_category_des'],
  cn: ['title_register_policy_confirm'],
};

describe('the tables', () => {
  // `match` and `matchAll` start from the beginning each time. With `test`, a global pattern would
  // continue where the last call stopped.
  const tags = /<(\/?)(\w+)>/g;
  const languages = Object.keys(LanguageResources).filter(language => !language.includes('_dev'));

  test('no screen shows a key in place of its text', () => {
    const sources = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(path => /\.tsx?$/.test(path));
    // Only keys written as a literal directly inside `t(` are found, not those put together at run
    // time.
    const asked = sources.flatMap(path =>
      [...readFileSync(`src/${path}`, 'utf8').matchAll(/\bt\(\s*'([a-z]\w+_\w+)'/g)].map(([, key]) => key!),
    );
    expect(asked.length).toBeGreaterThan(100);
    expect([...new Set(asked)].filter(key => !Object.hasOwn(en, key))).toEqual([]);
  });

  test.each(languages)('%s: has the places and the tags of the English texts', async language => {
    const table: TextTable = await LanguageResources[language]!();
    // Joined to strings, the lists can be compared: "%s2 %s1" and "%s %s" both give "1,2". Without
    // tags, both sides give "null".
    const unlikeEnglish = (find: (text: string) => unknown) =>
      (Object.keys(table) as TextKey[]).filter(key => String(find(table[key]!)) !== String(find(en[key])));
    // The lists must match exactly, in the table's order, so an exception that no longer differs
    // has to be removed from them.
    expect(unlikeEnglish(placesIn)).toEqual(ownPlaces[language] ?? []);
    expect(unlikeEnglish(text => text.match(tags))).toEqual(ownTags[language] ?? []);
  });

  test.each(languages)(
    '%s: no text is empty or mixes its places, no line begins with a full stop, and tags come in pairs on one line',
    async language => {
      const table: TextTable = await LanguageResources[language]!();
      const faults = Object.entries(table).filter(([key, text]) => {
        const isPaired = text.split('\n').every(line => {
          const found = [...line.matchAll(tags)];
          // An opening tag needs its closing one as the next tag, and a closing tag its opening
          // one just before, so nested tags fail, as does a pair split over two lines.
          return found.every(([, closing, name], at) => {
            const partner = found[closing ? at - 1 : at + 1];
            return /^(?:b|actiontext)$/.test(name!) && partner?.[2] === name && partner?.[1] !== closing;
          });
        });
        // A plain "%s" counts on its own, apart from the numbered ones: "%s %s1" filled with "a"
        // and "b" would give "a a".
        const isMixed = /%s(?![1-3])/.test(text) && /%s[1-3]/.test(text);
        // An empty text is accepted only where the English one is empty too.
        const isLost = !text.trim() && en[key as TextKey] !== '';
        const isStray = /^\s*[.。]/m.test(text);
        return !isPaired || isMixed || isLost || isStray;
      });
      expect(faults).toEqual([]);
    },
  );

  // Languages without `texts` in their row show English, so they can't be expected to have each
  // key.
  const full = Object.entries(spokenLanguages).flatMap(([language, row]) => ('texts' in row ? [language] : []));

  test.each(full)('%s: has every text that English has, and no other', async language => {
    const table: TextTable = await LanguageResources[language]!();
    expect(Object.keys(table).filter(key => !Object.hasOwn(en, key))).toEqual([]);
    expect(Object.keys(en).filter(key => !Object.hasOwn(table, key))).toEqual([]);
  });

  test.each(full)('%s: the button that refuses an invitation doesn’t say that it closes the page', async language => {
    const table: TextTable = await LanguageResources[language]!();
    expect(table.btn_vererizi_task_add_planner_cancel).not.toBe(table.btn_qr_code_popup_close);
  });

  test.each(full)('%s: the ways to the PIN code and to the points go by the names that stand there', async language => {
    const table: TextTable = await LanguageResources[language]!();
    // Builds the path from the menu labels themselves, so renaming a menu entry in a table fails
    // until the guide text names it the same way.
    const way = (...steps: TextKey[]) => steps.map(step => table[step]).join(' > ');
    expect(table.title_client_pin_code_setup_detail_description).toContain(
      way('title_more', 'title_setting', 'title_setting_login_and_secure', 'title_client_pin_code_change'),
    );
    expect(table.title_referral_code_point_guide).toContain(way('title_more', 'title_more_feature_wallet'));
  });

  test('each belongs to a language in languageRows.ts, without which nobody could choose it', () => {
    const files = readdirSync('src/core/i18n/tables').map(file => file.replace('.ts', ''));
    // `dayFirstDates` is the one file in the folder that isn't a language's table; another such
    // file has to be added here.
    expect(files.filter(file => !Object.hasOwn(spokenLanguages, file))).toEqual(['dayFirstDates']);
  });
});
