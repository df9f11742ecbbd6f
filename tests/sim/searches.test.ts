// Every search gets the same inputs. One that has a field of its own on a screen needs its row, or the last test names it.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { database } from '@/core/storage/database/database';
import { groupSchema } from '@/core/storage/tables/groups';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { profileSchema } from '@/core/storage/tables/profiles';
import { includeText } from '@/core/utils/text';
import { searchCountries } from '@/features/addresses/functions/countryList';
import { getResultAddressSearch } from '@/features/addresses/functions/selectAddress';
import { storeGroups } from '@/features/chat/data/groups/storeGroups';
import { storeMessages } from '@/features/chat/data/messages/storeMessages';
import { storePosts } from '@/features/chat/data/posts/storePosts';
import { queryEventFilter, queryGroupsFiltered } from '@/features/chat/data/search/queries';
import { searchMessages } from '@/features/chat/functions/searchMessages';
import { suggestMembers } from '@/features/chatRoom/functions/draftMentions';
import { queryProfileFilter } from '@/features/friends/data/profileQuery';
import { findFriends } from '@/features/friends/functions/findFriends';
import { findContacts } from '@/features/friends/functions/phoneContacts';
import { personSearch } from '@/features/friends/functions/typedForms';
import { storeProfiles } from '@/features/people/data/storeProfiles';
import { findPeople } from '@/features/plannerEditor/functions/friendSections';
import { getCandidates } from '@/features/posts/functions/commentDraft';
import { queryFoundMessages } from '@/features/search/data/foundMessages';
import { narrowPlannerAnswer } from '@/features/search/functions/plannerResults';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { isPlainWanted } from '@tests/helpers/server';

/**
 * Started once while the module loads, because all rows that use `served` share this server and
 * emma's session.
 */
const server = await startServer({ quiet: true, plain: isPlainWanted });
const emma = await new Device(server).signInAs('emma');
const { db } = server.backend;
afterAll(() => server.close());

/**
 * Takes the stored text first and the typed text second. The result may be a count, a boolean or a
 * promise of either, since the test awaits it and looks only at whether it is truthy.
 */
type Finds = (text: string, typed: string) => unknown;

/**
 * The cast to `never[]` lets the same one-person list pass for the parameter type of each search.
 */
const named = (name: string) => [{ id: 'ann', user: { id: 'ann', name } }] as never[];
const countries = [{ code: 'XX', nation: 'name', dial_code: '' }] as never[];

/** What the back-end answers, once one of its records has this name. */
const served =
  (rename: string, path: string, field: string, key = 'keyword'): Finds =>
  async (text, typed) => {
    // The statement takes the text as its only parameter and renames all rows it covers, so an
    // answer that isn't empty means that the typed text matched this name.
    db.run(rename, text);
    // `key` is the request field that carries the typed text, which is not the same for each path.
    return (await emma.call(path, { [key]: typed }))[field].length > 0;
  };

/** Each search, and the screens whose field leads to it. Names are those of files without their ending. */
const searches: { name: string; screens?: string[]; finds: Finds }[] = [
  {
    name: 'messages in a room',
    screens: ['ChatSearchMessageComponent'],
    finds: (message, typed) => searchMessages([{ type: 'TEXT', message_id: 1, content: { message } }], typed).length,
  },
  {
    name: 'messages of all chats',
    screens: ['CombineSearchScreen'],
    async finds(message, typed) {
      // Each input reuses the id 'm'. Were 'Pizza!' still stored beside 'Pizza', the search for
      // 'PIZZA' could succeed through the wrong row.
      await database.write(storeMessages([{ id: 'm', type: 'TEXT', content: { message } }]));
      return (await queryFoundMessages(typed, 1).fetch()).length;
    },
  },
  {
    name: 'chats',
    screens: ['CombineSearchScreen', 'ShareMessageScreen'],
    async finds(display_name, textSearch) {
      // Spread because `storeGroups` gives a list of operations, where `storeMessages` is passed
      // on as it is.
      await database.write(...storeGroups([{ id: 'g', display_name, is_hidden: false }]));
      return (await database.query(groupSchema, queryGroupsFiltered({ textSearch })).fetch()).length;
    },
  },
  {
    name: 'posts',
    screens: ['EventSearchScreen'],
    async finds(title, textSearch) {
      await database.write(storePosts([{ id: 'p', title }]));
      return (await database.query(eventGroupSchema, queryEventFilter({ textSearch })).fetch()).length;
    },
  },
  {
    name: 'requests and blocked people',
    screens: ['CombineSearchScreen'],
    async finds(name, textSearch) {
      await database.write(...storeProfiles([{ id: 'bo', user: { id: 'bo', name } }]));
      // Only the text is given as a filter, so nothing but the name decides.
      return (await database.query(profileSchema, queryProfileFilter({ textSearch })).fetch()).length;
    },
  },
  {
    name: 'friends',
    screens: ['CombineSearchScreen', 'ShareMessageScreen', 'ContactPicker'],
    finds: (name, typed) => findFriends(named(name), typed).length,
  },
  {
    name: 'the contact book',
    screens: ['ContactScreen', 'AddMemberContactComponent', 'ContactPicker'],
    finds: (name, typed) => findContacts([{ name, phone: '' }], typed).length,
  },
  {
    name: 'people to choose',
    screens: ['FriendChoice', 'FriendListByTypeComponent', 'CreateGroupScreen'],
    // `personSearch` takes the typed text first and returns a test for one person's names and
    // phone number. Without a number only the name can match.
    finds: (name, typed) => personSearch(typed)([name], undefined),
  },
  {
    name: 'guests of a plan',
    screens: ['VereriziAddMemberComponent'],
    finds: (name, typed) => findPeople(named(name), typed).length,
  },
  { name: 'mentions in a chat', finds: (name, typed) => suggestMembers(named(name), typed.trim(), []).length },
  {
    name: 'mentions in a comment',
    finds: (name, typed) => getCandidates({ text: `@${typed.trim()}`, mentions: [] }, named(name)).length,
  },
  {
    name: 'the planner’s answer',
    screens: ['CombineSearchScreen'],
    // Only the holiday can match, as the other lists of the answer are empty.
    finds: (holiday_name, typed) =>
      narrowPlannerAnswer(typed, false, { birthdays: [], holidays: [{ holiday_name }], events: [], tasks: [] }).holidays
        .length,
  },
  {
    name: 'countries',
    screens: ['ChooseCountryScreen'],
    // The last argument stands in for the translation and gives the tested name whatever it is
    // asked for.
    finds: (name, typed) => searchCountries(countries, typed, (() => name) as never).length,
  },
  {
    name: 'regions',
    screens: ['SelectAddressScreen'],
    // Both languages carry the name, so the result doesn't depend on the one in use.
    finds: (name, typed) => getResultAddressSearch([{ id: 1, ko: name, en: name, order: 1 }], typed).length,
  },
  {
    name: 'short lists',
    screens: ['UserTranslatorLanguageListScreen', 'ChooseTimeZoneCountryScreen', 'MyBusinessListSelectorScreen'],
    finds: includeText,
  },
  {
    name: 'open chats',
    screens: ['SearchOpenChatGroupScreen'],
    finds: served(
      "UPDATE groups SET name = ? WHERE group_type = 'OPEN_CHAT'",
      'chat/group/popular-open-chat',
      'groups',
    ),
  },
  {
    name: 'shops on the map',
    screens: ['MapSearchNearBySuggestionScreen'],
    finds: served('UPDATE shops SET name = ?', 'social/map/search/near-by-suggestion', 'businesses'),
  },
  {
    name: 'shops to order from',
    finds: served('UPDATE shops SET name = ?', 'business/client/advance-search', 'businesses', 'search_text'),
  },
  {
    name: 'business cards',
    finds: served(
      "UPDATE business_cards SET card = json_set(card, '$.company_name', ?)",
      'social/account/business-card/search-on-map',
      'address_cards',
    ),
  },
  {
    name: 'birthdays in the planner',
    finds: served('UPDATE people SET name = ?', 'social/calendar/event/search', 'birthdays'),
  },
];

/** Places are found word by word, in a directory that nobody can change. */
const OTHER = ['MapSearchAutoCompleteScreen'];

/**
 * Each row holds a description, the stored text, the typed text and whether it must be found.
 * Removing accents by decomposition is not enough for 'Łódź' and 'Đà Nẵng', since Unicode does not
 * decompose Ł and Đ. In NFD '민지' turns from two code points into five, so both sides need the same
 * form. The last row catches a search that finds everything.
 */
const inputs: [string, string, string, boolean][] = [
  ['with the blank that a keyboard adds', 'Pizza!', 'pizza ', true],
  ['in capitals', 'Pizza', 'PIZZA', true],
  ['without the accents', 'Đà Nẵng', 'da nang', true],
  ['without the strokes', 'Łódź', 'lodz', true],
  ['with accents that the text lacks', 'Tet', 'Tết', true],
  ['with accents beside Hangul', '오늘 phở 먹자', 'phở', true],
  ['without them', '오늘 phở 먹자', 'pho', true],
  ['in Arabic, without the hamza', 'أحمد', 'احمد', true],
  ['in Hangul, with a blank', '서울', '서울 ', true],
  ['as a Mac takes Hangul apart', '민지', '민지'.normalize('NFD'), true],
  ['whole, where the text was taken apart', '민지'.normalize('NFD'), '민지', true],
  ['that is not there', 'Pizza', 'pasta', false],
];

test.each(searches)('the search for $name compares as all others do', async ({ finds }) => {
  // Collects all answers before comparing, so that one failure shows every input that goes wrong
  // and not just the first.
  const found: Record<string, boolean> = {};
  // One after the other, because the inputs overwrite the same records.
  for (const [how, text, typed] of inputs) found[how] = !!(await finds(text, typed));
  expect(found).toEqual(Object.fromEntries(inputs.map(([how, , , isFound]) => [how, isFound])));
});

// All four must lead to the one number below. '570-158' is only its end, '0491' has a zero in
// place of +61, and '(0)' is a zero to leave out after the code. The Arabic digits read 491570158.
test.each([
  ['as its row shows it', '570-158'],
  ['in national form', '0491 570 158'],
  ['with the code and the national zero', '+61 (0)491 570 158'],
  ['in Arabic digits', '٤٩١٥٧٠١٥٨'],
])('people are found by their number %s', (_, typed) => {
  const phone = '+61491570158';
  const people = [{ id: 'ann', user: { id: 'ann', name: 'Ann', phone } }];
  expect(findFriends(people, typed)).toHaveLength(1);
  expect(findPeople(people, typed)).toHaveLength(1);
  expect(findContacts([{ name: 'Ann', phone }], typed)).toHaveLength(1);
  // This one returns a boolean and the others lists, so it can't be checked by length.
  expect(personSearch(typed)(['Ann'], phone)).toBe(true);
});

test('each field for searching has its row', () => {
  const src = new URL('../../src/', import.meta.url).pathname;
  // Paths come relative to `src`, so `join` completes them for reading. The `\b` leaves out
  // components whose names merely begin with MySearch. What remains is the bare file name:
  // 'a/b/ContactScreen.tsx' becomes 'ContactScreen'.
  const withField = readdirSync(src, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.tsx') && !/\.test\.|devGallery/.test(file))
    .filter(file => /<MySearch\b/.test(readFileSync(join(src, file), 'utf8')))
    .map(file => file.replace(/.*\/|\.tsx$/g, ''));
  // Rows without `screens` add nothing.
  const known = new Set([...OTHER, ...searches.flatMap(({ screens = [] }) => screens)]);
  // Works in one direction: a screen with a field but no row fails and is named in the output,
  // while a listed name without such a file goes unnoticed.
  expect(withField.filter(screen => !known.has(screen))).toEqual([]);
});
