/*
 * Drives the hook through a mounted component against a simulated back-end, and checks which
 * pictures it holds after presses, failures and late answers. By default each request is answered
 * from one list of 45 pictures; single answers are replaced by a failure, a fixed list or one held
 * back until the test releases it. Since such replacements are used up in order of calls, each
 * must be set before the action that sends its request.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { MapImage } from '@/core/network/answers/map';
import type { BusinessMediasAnswer } from '@/core/network/answers/nearby';
import { mapApi } from '@/core/network/services/registry';
import { mountHook } from '@tests/helpers/mount';
import { useFetchBusinessImages } from './useFetchBusinessImages';

/**
 * Not a multiple of 20, so the last whole page is a short one with five pictures.
 */
const TOTAL = 45;
const pictures = (from: number, to: number, post_id = 'old') =>
  Array.from({ length: to - from }, (_, i): MapImage => ({ id: `${post_id}-${from + i}`, post_id }));

const ask = vi.spyOn(mapApi, 'fetchBusinessImageList');
beforeEach(() => {
  // As a back-end that counts every page in its own size.
  ask.mockReset().mockImplementation(async ({ page_count = 20, page_number = 1 }) => {
    const from = (page_number - 1) * page_count;
    return { medias: pictures(from, Math.min(from + page_count, TOTAL)), total: TOTAL };
  });
});

async function openShop() {
  const hook = await mountHook(useFetchBusinessImages, 'cafe');
  const ids = () => hook.current().imageList?.map(({ id }) => id);
  // Awaiting the change inside `act` lets the state updates settle before the test reads the ids
  // again.
  return { ...hook, ids, act: (change: () => unknown) => act(async () => void (await change())) };
}

/** The next page's answer comes when it is told to. */
function holdAnswer() {
  // A promise runs its executor at once, so this is assigned before the function returns, even if
  // no request has been sent yet.
  let answer!: (late: BusinessMediasAnswer) => void;
  ask.mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  return (medias: MapImage[], total = TOTAL) => answer({ medias, total });
}

test('every picture comes once, page by page, however often “See more” is pressed', async () => {
  const shop = await openShop();
  expect([shop.ids()?.length, shop.current().remainingTotal]).toEqual([9, 36]);
  // The first whole page overlaps the nine pictures already there, so the count goes to 20, not
  // 29.
  for (const count of [20, 40, TOTAL]) {
    // The second press comes while the first is still loading and sends nothing. Otherwise a round
    // could bring more than one page.
    await shop.act(() => Promise.all([shop.current().onViewMore(), shop.current().onViewMore()]));
    expect(shop.ids()).toEqual(pictures(0, count).map(({ id }) => id));
  }
  expect(shop.current().remainingTotal).toBe(0);
  await shop.unmount();
});

test('a failed page changes nothing and can be asked for again', async () => {
  const shop = await openShop();
  ask.mockRejectedValueOnce(new Error('offline'));
  await shop.act(() => shop.current().onViewMore());
  expect(shop.ids()).toHaveLength(9);
  // A failure leaves the page counter as it was, so this press asks for page 1 again rather than
  // skipping to page 2.
  await shop.act(() => shop.current().onViewMore());
  expect(shop.ids()).toHaveLength(20);
  await shop.unmount();
});

test('another business never gets the pictures of the one before', async () => {
  // Held before mounting, because the hook sends its first request as soon as it is mounted.
  const answer = holdAnswer();
  const shop = await openShop();
  ask.mockResolvedValueOnce({ medias: pictures(0, 1, 'books'), total: 1 });
  await shop.update('books');
  // The cafe's answer arrives after the change of business. Its question number is outdated by
  // then, so it is dropped.
  await shop.act(() => answer(pictures(0, 9)));
  expect(shop.ids()).toEqual(['books-0']);
  await shop.unmount();
});

test('a post removed while a page is on its way doesn’t return with it', async () => {
  const shop = await openShop();
  const answer = holdAnswer();
  ask.mockResolvedValueOnce({ medias: [], total: 0 });
  // The order matters: the page takes the held answer, then removing the post during that load
  // starts a refresh, which takes the empty one. When the held answer is released, its 20 pictures
  // belong to an outdated question.
  await shop.act(() => {
    void shop.current().onViewMore();
    shop.current().onAddImageFile('old');
    answer(pictures(0, 20));
  });
  expect([shop.ids(), shop.current().remainingTotal]).toEqual([[], 0]);
  await shop.unmount();
});
