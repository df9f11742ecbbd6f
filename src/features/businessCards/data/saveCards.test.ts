/*
 * Runs the saving, renewing, deleting and listing of cards against a small server made of spies,
 * with `cards` as what it holds and `charged` as what it has taken. The real store and retry logic
 * work on top of it. A lost answer leaves the server's work done while the client sees a failure,
 * which is the case in which another try could charge twice. Dialogs are confirmed through the
 * modal store, and messages are gathered in `toasts`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { ResponseCode } from '@/core/network/envelope';
import { RequestFailure } from '@/core/network/failure';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { uploadApi } from '@/core/network/services/registry';
import { setUid } from '@/core/storage/signInKeys';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { openModals, toastRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { getBusinessCardStore, hasOwnCard } from './businessCardStore';
import { deleteBusinessCardConfirm, renewBusinessCard } from './changeCards';
import { fetchCardPage, fetchOwnCards } from './fetchCards';
import { createCard, updateCard } from './saveCards';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));

/** As the server has them, with what it has charged. */
let cards: BusinessCard[];
let charged: number;
let losesAnswers: boolean;
const toasts: string[] = [];
const timeout = () => new RequestFailure('timeout', { message: 'No answer' });

/**
 * The argument is evaluated before the call, so `answer(change(...))` changes the card first and
 * only then throws.
 */
const answer = <T>(value: T): T => {
  if (losesAnswers) throw timeout();
  return value;
};
const change = (id: string, fields: object) => {
  cards = cards.map(card => (card.id === id ? Object.assign({}, card, fields) : card));
  return cards.find(card => card.id === id)!;
};

beforeEach(() => {
  // Puts the real methods back before they are spied on again below.
  vi.restoreAllMocks();
  getBusinessCardStore().reset();
  [cards, charged, losesAnswers] = [[], 0, false];
  toasts.length = 0;
  toastRef.current = { show: ({ title }) => toasts.push(title), hide() {} };
  // Without this, `openAlert` could find a dialog that an earlier test left open.
  openModals.setState([], true);
  // The server below gives new cards to this user, and only cards of the signed-in user count as
  // own when the fee is decided.
  setUid('me');
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(businessCardApis, 'fetchBusinessCardList').mockImplementation(async () => answer({ items: [...cards] }));
  vi.spyOn(businessCardApis, 'fetchBusinessCardDetail').mockImplementation(async ({ card_id }) =>
    answer(cards.find(({ id }) => id === card_id)!),
  );
  vi.spyOn(businessCardApis, 'createBusinessCard').mockImplementation(async fields => {
    // The first card is free and each later one costs 30, so a card created twice by mistake shows
    // up in the sum.
    if (cards.length > 0) charged += 30;
    const card = { ...(fields as BusinessCard), id: `card-${cards.length + 1}`, user_id: 'me' };
    cards = [...cards, card];
    return answer(card);
  });
  vi.spyOn(businessCardApis, 'updateBusinessCard').mockImplementation(async ({ card_id, ...fields }) =>
    answer(change(card_id, fields)),
  );
  // The new end is the same however often this runs, so only `charged` tells one renewal from two.
  vi.spyOn(businessCardApis, 'renewBusinessCard').mockImplementation(async ({ card_id }) => {
    charged += 30;
    return answer(change(card_id, { expired_at: '2026-05-01T00:00:00Z' }));
  });
  vi.spyOn(businessCardApis, 'deleteBusinessCard').mockImplementation(async ({ card_id }) => {
    cards = cards.filter(({ id }) => id !== card_id);
  });
});

const openAlert = () => openModals.getState().at(-1)?.props as { title?: string; buttons?: { onPress?: () => void }[] };
/**
 * The confirming button comes last in these dialogs, after the one that cancels.
 */
const confirm = () => openAlert().buttons?.at(-1)?.onPress?.();

test('a card whose answer was lost is there and paid for once, with what the form says at last', async () => {
  cards = [{ id: 'card-1', user_id: 'me', company_name: 'Onda' }];
  // Makes the first card known to the store. Otherwise the creation would be cancelled because its
  // price hadn't been shown.
  await fetchOwnCards();
  // This implementation is used up by its first call, so the inner call reaches the usual one,
  // which stores the card, charges for it and then throws. From then on, list requests fail as
  // well.
  vi.mocked(businessCardApis.createBusinessCard).mockImplementationOnce(async fields => {
    losesAnswers = true;
    return vi.mocked(businessCardApis.createBusinessCard)(fields);
  });
  expect(await createCard({ company_name: 'Onda', email: 'old@example.com' })).toBe(false);
  expect(toasts).toEqual(['No answer']);
  losesAnswers = false;
  // The card from the first try is found by its name and updated with the new address, so 30
  // points are taken and not 60. `card-1` has the same name but was known before, so it isn't
  // mistaken for it.
  expect(await createCard({ company_name: 'Onda', email: 'new@example.com' })).toBe(true);
  expect(cards.map(({ email }) => email)).toEqual([undefined, 'new@example.com']);
  expect(charged).toBe(30);
});

test('a card that costs points isn’t created before its price could be seen', async () => {
  cards = [{ id: 'card-1', user_id: 'me', company_name: 'Onda' }];
  // The store is still empty, so the card looks free, but the list read before the creation has
  // one already and the try is cancelled. That list is now stored, so the next try knows of the
  // fee and goes through.
  expect(await createCard({ company_name: 'Stall' })).toBe(false);
  expect(toasts).toEqual([expect.stringContaining('30V')]);
  expect(charged).toBe(0);
  expect(await createCard({ company_name: 'Stall' })).toBe(true);
  expect(charged).toBe(30);
});

test('a first card is free again after another device has deleted the only one', async () => {
  cards = [{ id: 'card-1', user_id: 'me', company_name: 'Onda' }];
  await fetchOwnCards();
  cards = [];
  // `card-1` is known from the first read and missing from this one, so it is dropped from the
  // store.
  await fetchOwnCards();
  expect(hasOwnCard(getBusinessCardStore().cardList)).toBe(false);
});

test('nothing that happens after the server has the card makes it a failure', async () => {
  // Thrown by a listener while the new card is being stored, when the server has already created
  // it.
  const fails = () => {
    throw new Error('a broken marker');
  };
  myEmitter.addListener(EmitEventConstant.BUSINESS_CARD_CHANGED, fails);
  expect(await createCard({ company_name: 'Onda' })).toBe(true);
  // The emitter is shared, so a listener left behind would also throw in later tests.
  myEmitter.off(EmitEventConstant.BUSINESS_CARD_CHANGED, fails);
  expect(toasts).toEqual([]);
  await vi.waitFor(() => expect(openAlert().title).toBe('Successfully created'));
});

test('what is uploaded is uploaded once, and no card is sent without its pictures', async () => {
  const upload = vi.spyOn(uploadApi, 'uploadFiles').mockImplementation(async ([file]) => {
    // Calls 1 to 3 are for the face, the front and the back, and the third fails. The second try
    // makes only call 4, for the back: the draft already holds the addresses of the first two, and
    // `cake.png` was never local.
    if (file!.url === 'blob:back' && upload.mock.calls.length < 4) throw timeout();
    return [{ url: `${(file!.uri ?? file!.url)!.slice('blob:'.length)}.png` }];
  });
  const draft = {
    avatarLocal: { uri: 'blob:face' },
    card_images: [{ url: 'blob:front' }],
    product_images: [{ url: 'cake.png' }, { url: 'blob:back' }],
  };
  cards = [{ id: 'card-1' }];
  expect(await updateCard('card-1', draft)).toBe(false);
  // The update is sent only after all uploads, so the failed try has changed nothing on the
  // server.
  expect(cards).toEqual([{ id: 'card-1' }]);
  expect(await updateCard('card-1', draft)).toBe(true);
  expect(upload).toHaveBeenCalledTimes(4);
  expect(cards).toMatchObject([
    {
      avatar: 'face.png',
      card_images: [{ url: 'front.png' }],
      product_images: [{ url: 'cake.png' }, { url: 'back.png' }],
    },
  ]);
  expect(cards[0]).not.toHaveProperty('avatarLocal');
});

test('whoever saves a card whose picture is gone from the device is told to choose it again', async () => {
  vi.spyOn(uploadApi, 'uploadFiles').mockRejectedValue(new RequestFailure('fileGone'));
  expect(await createCard({ company_name: 'Onda', card_images: [{ url: 'blob:front' }] })).toBe(false);
  expect([cards, toasts]).toEqual([[], [expect.stringContaining('choose them again')]]);
});

test('a renewal whose answer was lost is paid for once', async () => {
  cards = [{ id: 'card-1', user_id: 'me', expired_at: '2026-04-01T00:00:00Z' }];
  await fetchOwnCards();
  losesAnswers = true;
  renewBusinessCard({ card_id: 'card-1' });
  confirm();
  await vi.waitFor(() => expect(toasts).toEqual(['No answer']));
  losesAnswers = false;
  // The lost request has already moved the server's end to 1 May, while the store still says 1
  // April. This second try finds the difference and takes over the card without another charge.
  renewBusinessCard({ card_id: 'card-1' });
  confirm();
  const stored = () => getBusinessCardStore().getCardItem('card-1')?.expired_at;
  await vi.waitFor(() => expect(stored()).toBe('2026-05-01T00:00:00Z'));
  expect(charged).toBe(30);
});

// A refusal keeps the card and shows the server's message. A card that isn't found has reached the
// wanted state, so it leaves the store without a message.
test.each([
  ['the server refuses to delete stays', ResponseCode.BAD_REQUEST, 'card-1'],
  ['was deleted by a lost request is gone', ResponseCode.NOT_FOUND, undefined],
])('a card that %s', async (_, code, left) => {
  cards = [{ id: 'card-1', user_id: 'me' }];
  await fetchOwnCards();
  const refusal = new RequestFailure('refused', { code, message: 'No' });
  const remove = vi.mocked(businessCardApis.deleteBusinessCard).mockRejectedValue(refusal);
  deleteBusinessCardConfirm({ card_id: 'card-1' });
  confirm();
  await vi.waitFor(() => expect(remove).toHaveBeenCalled());
  await vi.waitFor(() => expect(getBusinessCardStore().getCardItem('card-1')?.id).toBe(left));
  await vi.waitFor(() => expect(toasts).toEqual(left ? ['No'] : []));
});

// Each row gives what happens while the list is under way, the ids that the late page may still
// return, and the phone numbers that the store must then hold.
test.each([
  ['a number that was taken off the card', () => updateCard('card-1', { phone_numbers: [] }), ['card-1'], []],
  [
    'a deleted card',
    async () => {
      deleteBusinessCardConfirm({ card_id: 'card-1' });
      confirm();
      await vi.waitFor(() => expect(cards).toEqual([]));
    },
    [],
    undefined,
  ],
  ['the cards of somebody who has signed out', nextGeneration, [], undefined],
])('a slow list never brings back %s', async (_, act, listed, phones) => {
  cards = [{ id: 'card-1', user_id: 'me', phone_numbers: ['+821000000101'] }];
  // Keeps the cards as they were when the list was asked for. Changes replace `cards` and its
  // objects, so this copy stays outdated.
  const items = [...cards];
  let arrive!: () => void;
  // Holds the answer back until `arrive` is called, so that `act` falls between the request and
  // its answer.
  vi.mocked(businessCardApis.fetchBusinessCardList).mockImplementationOnce(
    () => new Promise(resolve => (arrive = () => resolve({ items }))),
  );
  const page = fetchCardPage({ page_number: 1, page_count: 20 });
  await act();
  arrive();
  expect((await page).items).toEqual(listed);
  expect(getBusinessCardStore().getCardItem('card-1')?.phone_numbers).toEqual(phones);
});
