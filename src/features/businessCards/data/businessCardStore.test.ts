/*
 * Checks that the store keeps the order of the open list apart from the cards it knows. The tests
 * share the module's one store, so each starts from a reset and a first page with the cards 1 and
 * 2.
 */
import { beforeEach, expect, test } from 'vitest';
import { clearZustandStore } from '@/core/storage/clearData';
import { getBusinessCardStore } from './businessCardStore';

/**
 * The actions can be taken out once, because they read the store when they are called. `cardList`
 * would be a snapshot, so `listed` asks for it anew.
 */
const { createOrUpdateCardList, deleteCardItem, getCardItem, reset } = getBusinessCardStore();
const listed = () => getBusinessCardStore().cardList.allIds;
const cards = (...ids: string[]) => ids.map(id => ({ id, company_name: id }));

beforeEach(() => {
  reset();
  createOrUpdateCardList(cards('1', '2'), true);
});

test('a further page adds the cards that are new to the list, and the others keep their place', () => {
  createOrUpdateCardList(cards('2', '3'));
  expect(listed()).toEqual(['1', '2', '3']);
});

test('what the map finds is known but not listed, and takes nothing from a card', () => {
  // Both calls leave out the ids, and the second has no `support_link`, so the merge must keep the
  // one from the first.
  createOrUpdateCardList([{ id: '1', support_link: 'link' }], false, false);
  createOrUpdateCardList([{ id: '1', company_name: 'New' }, { id: '9' }], false, false);
  expect(listed()).toEqual(['1', '2']);
  expect(getCardItem('1')).toEqual({ id: '1', company_name: 'New', support_link: 'link' });
  expect(getCardItem('9')).toEqual({ id: '9' });
});

test('closing the list forgets its order but no card', () => {
  createOrUpdateCardList([], true);
  expect(listed()).toEqual([]);
  expect(getCardItem('2')).toBeDefined();
});

test('a deleted card is gone from both', () => {
  deleteCardItem('1');
  expect(listed()).toEqual(['2']);
  expect(getCardItem('1')).toBeUndefined();
});

test('nothing is left after a sign-out', async () => {
  await clearZustandStore();
  expect(getBusinessCardStore().cardList).toEqual({ allIds: [], byId: {} });
});
