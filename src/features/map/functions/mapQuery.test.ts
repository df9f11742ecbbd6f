/*
 * Checks the way from presses in the sticker menu to the requests for the map, in two halves. The
 * first replays presses through `toggleItem` and turns the choices into a filter. The second
 * writes its filters by hand and looks at which requests `makeMapRequests` builds from them.
 */
import { expect, test } from 'vitest';
import { MapPostPrivacyType } from '../constants/audiences';
import type { StickerTabType } from '../constants/stickers';
import { makeMapRequests } from './mapQuery';
import {
  chosenItems,
  makeStickerFilter,
  NO_CHOICES,
  toggleItem,
  withStoriesFor,
  type ItemKey,
  type StickerChoices,
} from './stickerFilter';

const COMMUNITY = 'COMMUNITY';
/**
 * `RECRUITMENT` becomes the sticker key for jobs even though no sticker was chosen, as the jobs
 * case shows. `COMMUNITY` is the item that sets `isFilterGroup` instead of joining the business
 * areas.
 */
const filterOf = (choices: StickerChoices) => makeStickerFilter(choices, 'RECRUITMENT', COMMUNITY);
/**
 * Each press works on the result of the one before, so pressing an item twice takes it back.
 */
const choose = (choices: StickerChoices, ...presses: [StickerTabType, ItemKey][]) =>
  presses.reduce((choice, [tab, key]) => toggleItem(choice, tab, key), choices);
const selling: StickerChoices = { stickers: { OLD_STUFF: 'SELL_OLD_STUFF' }, items: {} };

test.each([
  [
    'tags, stories, shops and open chats at once',
    choose(
      selling,
      ['OLD_STUFF', 'FURNITURE'],
      ['OLD_STUFF', 'ELECTRONICS'],
      ['STORY', 105],
      ['STORY', 101],
      ['OTHER', '002'],
      ['OTHER', COMMUNITY],
    ),
    {
      businessRequest: { business_areas: ['002'] },
      postRequest: {
        old_stuff: { sticker_key: 'SELL_OLD_STUFF', category_keys: ['ELECTRONICS', 'FURNITURE'] },
        privacy_settings_filters: [101, 105],
      },
      isFilterGroup: true,
    },
  ],
  ['only open chats', choose(NO_CHOICES, ['OTHER', COMMUNITY]), { isFilterGroup: true }],
  [
    'jobs',
    choose(NO_CHOICES, ['RECRUITMENT', 'REMOTE']),
    { postRequest: { recruitment: { sticker_key: 'RECRUITMENT', category_keys: ['REMOTE'] } }, isFilterGroup: false },
  ],
  ['taken back', choose(NO_CHOICES, ['OTHER', '002'], ['OTHER', '002']), { isFilterGroup: false }],
  ['a sticker without categories', selling, { isFilterGroup: false }],
])('filter: %s', (_, choices, filter) => {
  // `toEqual` compares arrays in order, so the first case also fixes that keys don't follow the
  // presses: `FURNITURE` is pressed before `ELECTRONICS`, and 105 before 101, yet both pairs come
  // out the other way round.
  expect(filterOf(choices)).toEqual(filter);
});

test('each sticker keeps its own categories, and only the chosen one counts', () => {
  const sold = choose(selling, ['OLD_STUFF', 'VEHICLE']);
  // Only the sticker changes and `items` is carried over, which is why `VEHICLE` is there again
  // once the first sticker returns.
  const renting = { ...sold, stickers: { OLD_STUFF: 'RENT_OLD_STUFF' } };
  expect(chosenItems(renting, 'OLD_STUFF')).toEqual([]);
  expect(filterOf(renting)).toEqual({ isFilterGroup: false });
  expect(chosenItems({ ...renting, stickers: selling.stickers }, 'OLD_STUFF')).toEqual(['VEHICLE']);
});

test('stories after a sign-in or sign-out', () => {
  const mine = choose(NO_CHOICES, ['STORY', MapPostPrivacyType.MINE]);
  // With `false`, `MINE` gives way to `OTHERS`, the audience that `getStoryFilter` also uses for a
  // person who isn't signed in. With `true`, no story stays chosen.
  expect(chosenItems(withStoriesFor(mine, false), 'STORY')).toEqual([MapPostPrivacyType.OTHERS]);
  expect(chosenItems(withStoriesFor(mine, true), 'STORY')).toEqual([]);
  // `toBe` asks for the very same object, so choices without stories must come back uncopied.
  expect(withStoriesFor(NO_CHOICES, false)).toBe(NO_CHOICES);
});

const area = { latitude: 37.5, longitude: 127, radius: 8 };
/**
 * The order matters, because the keys are compared as a list: it is the order in which
 * `makeMapRequests` adds them.
 */
const everything = ['businessRequest', 'postRequest', 'groupRequest'];

test.each([
  ['no filter', area, {}, 'POST_LIST', everything],
  ['nothing chosen', area, { isFilterGroup: false }, 'POST_LIST', everything],
  ['shops', area, { businessRequest: { business_areas: ['001'] } }, 'POST_LIST', ['businessRequest']],
  ['posts', area, { postRequest: { privacy_settings_filters: [101] } }, 'POST_LIST', ['postRequest']],
  ['open chats', area, { isFilterGroup: true }, 'POST_LIST', ['groupRequest']],
  ["one person's posts", area, {}, 'ONLY_PERSONAL', ['postRequest', 'groupRequest']],
  ['before the map has settled', undefined, {}, 'POST_LIST', []],
  ['no radius', { ...area, radius: 0 }, {}, 'POST_LIST', []],
] as const)('requests: %s', (_, where, filter, display, kinds) => {
  expect(Object.keys(makeMapRequests(where, filter as object, display))).toEqual(kinds);
});

test('requests carry the area, the person and the filter', () => {
  const filter = { businessRequest: { business_areas: ['001'] }, postRequest: { privacy_settings_filters: [101] } };
  // The filter names shops and posts but not open chats, so there is no `groupRequest`.
  expect(makeMapRequests(area, filter, 'POST_LIST', 'emma')).toEqual({
    businessRequest: {
      latitude: 37.5,
      longitude: 127,
      user_latitude: 37.5,
      user_longitude: 127,
      distance: 8,
      business_areas: ['001'],
    },
    postRequest: { ...area, creator_id: 'emma', privacy_settings_filters: [101] },
  });
});
