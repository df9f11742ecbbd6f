/*
 * Checks how written and edited reviews travel with their pictures, using the real client and
 * business reducers. Uploads are held open until a test ends or fails them, and what reaches the
 * review API is recorded in `sent`. That makes it possible to see which pictures are uploaded, in
 * what order reviews go out, and that nothing goes out when a picture is lost.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';
import { offlineFailure } from '@/core/network/failure';
import { clientApis } from '@/core/network/services/laterRegistry';
import { uploadApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { runWatchers } from '@/core/store/watchers';
import { businessReducer } from '@/features/shops/business/data/businessReducer';
import { fetchAdminUnRatingList } from '@/features/shops/business/data/businessSlice';
import { clientReducer } from '../clientSlice';
import { clientCreateBookRateComment, clientUpdateBookRateComment } from '../shoppingActions';
import { watchClientRate } from './reviews';

const saga = createSagaMiddleware();
/**
 * The business reducer is needed for the last test, which looks at a list of reviews kept there.
 */
const reducer = { client: clientReducer, business: businessReducer };
const store = configureStore({ reducer, middleware: () => new Tuple(saga) });
saga.run(runWatchers, watchClientRate);

/**
 * `stored` is a picture the server already has, with id and url; `chosen` is one from the device,
 * with only a uri. The fake upload turns the second into the first, so 'soup' comes back as
 * `stored('soup')`.
 */
const stored = (id: string) => ({ id, url: `https://files/${id}` });
const chosen = (uri: string): UploadFile => ({ uri });

/** Each upload waits until the test lets it go on. */
const uploads: { names: string[]; end: () => void; fail: () => void }[] = [];
/**
 * Creating and updating both report here, so the calls show the order in which reviews were sent.
 */
const sent = vi.fn();
beforeEach(() => {
  uploads.length = 0;
  sent.mockReset();
  vi.spyOn(uploadApi, 'uploadFiles').mockImplementation(
    files =>
      new Promise((resolve, reject) => {
        const names = files.map(({ uri }) => uri!);
        // `fail` rejects the way a lost connection does.
        uploads.push({ names, end: () => resolve(names.map(stored)), fail: () => reject(offlineFailure()) });
      }),
  );
  for (const call of ['createBookRateComment', 'updateBookRateComment'] as const) {
    vi.spyOn(clientApis, call).mockImplementation(async request => {
      sent(request);
      return { booking: String(request.booking_id) };
    });
  }
});

const settled = () => new Promise(resolve => setTimeout(resolve));

test('two reviews that are written one after the other both arrive with their pictures', async () => {
  // One callback for each review, to show that the second does not silence the first.
  const [first, second] = [vi.fn(), vi.fn()];
  const write = (booking_id: string, imagesSelected: UploadFile[], onSuccess: () => void) =>
    store.dispatch(
      clientCreateBookRateComment({
        request: { booking_id, message: ' ', imagesSelected, business_review: 1, note: undefined },
        callback: { onSuccess },
      }),
    );
  write('noon', [chosen('soup'), chosen('bread')], first);
  write('evening', [chosen('wine')], second);
  await settled();
  // Both uploads have begun although neither has ended, so the reviews do not wait for each other.
  expect(uploads.map(({ names }) => names)).toEqual([['soup', 'bread'], ['wine']]);
  // The later upload ends first, which is why 'evening' is sent before 'noon' below. Each review
  // must still carry its own pictures, and a message of only a space arrives empty.
  for (const { end } of uploads.toReversed()) end();
  await settled();
  expect(sent.mock.calls).toEqual([
    [{ booking_id: 'evening', message: '', images: [stored('wine')] }],
    [{ booking_id: 'noon', message: '', images: [stored('soup'), stored('bread')] }],
  ]);
  expect([first, second].map(told => told.mock.calls.length)).toEqual([1, 1]);
});

/**
 * `images` is what the review had before; `imagesSelected` is what it shall have now, in the order
 * chosen.
 */
const edit = (images: object[], imagesSelected: UploadFile[]) => {
  const callback = { onSuccess: vi.fn(), onFailure: vi.fn() };
  store.dispatch(clientUpdateBookRateComment({ request: { review_id: 'r', images, imagesSelected }, callback }));
  return callback;
};

test('an edited review keeps the order of its old and new pictures, and begins with its face', async () => {
  // Of the old pictures, 'gone' is no longer selected and drops out, while '1' and '3' are reused.
  // Only '2' is new and gets uploaded. The result follows the selection, 1, 2, 3, and not the old
  // order 3, 1; the avatar is the url of the first.
  edit([stored('3'), stored('1'), stored('gone')], [stored('1'), chosen('2'), stored('3')]);
  await settled();
  expect(uploads.map(({ names }) => names)).toEqual([['2']]);
  uploads[0]!.end();
  await settled();
  const images = ['1', '2', '3'].map(stored);
  expect(sent.mock.calls).toEqual([[{ review_id: 'r', images, avatar: images[0]!.url }]]);
});

test('an edited review is not sent without a picture that has been chosen', async () => {
  // One picture is already stored and would be ready to send, yet the failed upload of the other
  // must hold back the whole edit.
  const lost = edit([stored('1')], [stored('1'), chosen('2')]);
  await settled();
  uploads[0]!.fail();
  await settled();
  // This picture has no uri to upload and is not among the review's old ones, so it cannot be
  // resolved. The edit must fail instead of going out without it.
  const unknown = edit([], [stored('1')]);
  await settled();
  expect(sent).not.toHaveBeenCalled();
  for (const { onFailure } of [lost, unknown]) expect(onFailure).toHaveBeenCalledTimes(1);
});

test('an edited review changes in the lists only by what the server names', async () => {
  const review = { id: 'r', star_number: 5, message: 'Nice' };
  store.dispatch(fetchAdminUnRatingList({ page: 1, reviews: [review] }));
  // The answer holds no `star_number`, so the 5 stars already in the list must survive while the
  // message changes. It applies to a single call and takes precedence over the general fake.
  vi.spyOn(clientApis, 'updateBookRateComment').mockResolvedValueOnce({ review_id: 'r', message: 'Nice, and warm' });
  edit([], []);
  await settled();
  expect(store.getState().business.clientUnRateList).toEqual([{ ...review, message: 'Nice, and warm' }]);
});
