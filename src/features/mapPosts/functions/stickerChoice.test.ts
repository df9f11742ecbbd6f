import { expect, test } from 'vitest';
import type { StickerTab, UserSticker } from '@/core/network/answers/map';
import { completeChoice, stickerDataOf, withHolding, type StickerChoice } from './stickerChoice';

const holding = (key: string, quantity = 1): UserSticker => {
  return { id: `own ${key}`, quantity, sticker: { id: key, sticker_key: key } };
};
const tab = (key: string, ...stickers: string[]): StickerTab => ({
  sticker_type: { id: `type ${key}`, key },
  categories: [{ id: `${key} first` }, { id: `${key} second` }],
  user_stickers: stickers.map(sticker => holding(sticker)),
});
const tabs = [tab('OLD_STUFF', 'SELL_OLD_STUFF', 'RENT_OLD_STUFF'), tab('RECRUITMENT', 'RECRUITMENT')];
const recruitment = { stickerType: 'type RECRUITMENT' };

test.each<[string, StickerChoice, object | undefined]>([
  ['nothing chosen', {}, { stickers: ['SELL_OLD_STUFF'], sticker_category: 'OLD_STUFF first' }],
  ['no tag left', { stickerTags: [] }, undefined],
  ['an end date that the kind doesn’t have', { endDate: '2030-01-02' }, { end_date: undefined }],
  ['a job without an end date', recruitment, undefined],
  ['a job', { ...recruitment, endDate: '2030-01-02' }, { stickers: ['RECRUITMENT'], end_date: '2030-01-02' }],
])('what a post carries: %s', (_, choice, data) => {
  const found = stickerDataOf(completeChoice(choice, tabs), '2029-12-01');
  if (data) expect(found).toMatchObject({ start_date: '2029-12-01', ...data });
  else expect(found).toBeUndefined();
});

test('tags that arrive after the switch was turned on are ticked', () => {
  expect(completeChoice({}, []).stickerTags).toEqual([]);
  expect(completeChoice({}, [tab('OLD_STUFF')]).stickerTags).toEqual([]);
  expect(completeChoice({}, tabs).stickerTags).toEqual(['SELL_OLD_STUFF']);
});

test.each([
  ['a new count', holding('RENT_OLD_STUFF', 7), ['SELL_OLD_STUFF 1', 'RENT_OLD_STUFF 7']],
  [
    'a first one for sale',
    { ...holding('SELL_OLD_STUFF', 2), id: 'new' },
    ['SELL_OLD_STUFF 2', 'SELL_OLD_STUFF 1', 'RENT_OLD_STUFF 1'],
  ],
  ['one of another kind', { ...holding('RECRUITMENT'), id: 'new' }, ['SELL_OLD_STUFF 1', 'RENT_OLD_STUFF 1']],
])('the person’s tags after %s', (_, changed, expected) => {
  const [first] = withHolding(tabs, changed);
  expect(first!.user_stickers!.map(({ quantity, sticker }) => `${sticker!.id} ${quantity}`)).toEqual(expected);
});
