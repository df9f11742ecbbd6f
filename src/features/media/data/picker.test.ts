/*
 * Tests the picker's logic without its screens: selecting files, reading an album page by page,
 * and handing over the result. A real store with just the camera roll's reducer is built anew for
 * each test, so selection, anchor and list can't leak between tests. Files are named by single
 * letters, which lets whole lists be written and compared as short strings. Navigation is mocked,
 * and the tests play the part of the crop and preview screens by calling the callbacks pushed to
 * them.
 */
import { configureStore } from '@reduxjs/toolkit';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { AppStore } from '@/app/store';
import { goBack, navigate, pop, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { gallery } from '@/core/platform/gallery';
import type { GalleryPage } from '@/core/platform/gallery/types';
import { registerStore, store } from '@/core/store/store';
import type { AlertOptions } from '@/core/ui/modals/alertOptions';
import { openModals, toastRef } from '@/core/utils/feedback';
import type { FileSelectedModel } from '../functions/selectedFile';
import { getCameraRollPhotos, getCurrentPhotoList, getCurrentSelection } from './cameraRollSelectors';
import { cameraRollReducer, updateCameraRollPhotos, updateCameraRollSelected } from './cameraRollSlice';
import { addCapturedImageId } from './capturing';
import { confirmSelection, type Picker } from './confirmSelection';
import { fetchAlbum, getAlbums, stopAlbumFetch } from './loadAlbums';
import { deselectNewFiles, selectionRules, type SelectionOptions } from './selectionRules';

vi.mock(import('@/core/navigation/navigation'));

const MB = 2 ** 20;
/**
 * Titles of all toasts in a test. The whole list is compared, so an unexpected message fails a
 * test as well.
 */
const toasts: string[] = [];

/** "a" to "z" are photos, of which "h" is too large; "G" and "F" are GIFs, and "L" is a large one. */
function file(letter: string): FileSelectedModel {
  // Capital letters sort before small ones, so "G" is below "a" and counts as a GIF.
  const isGif = letter < 'a';
  // The two large files have exactly the size at which they are refused: the limit itself is
  // already too much.
  const size = { h: 100 * MB, L: 2 * MB }[letter] ?? 1000;
  return { uri: letter, name: `${letter}.${isGif ? 'gif' : 'jpg'}`, type: isGif ? 'image/gif' : 'image/jpeg', size };
}
const filesOf = (letters: string) => [...letters].map(file);
const lettersOf = (list: readonly FileSelectedModel[] = []) => list.map(({ uri }) => uri).join('');

beforeEach(() => {
  registerStore(configureStore({ reducer: { cameraRoll: cameraRollReducer } }) as unknown as AppStore);
  toasts.length = 0;
  toastRef.current = { show: ({ title }) => void toasts.push(title), hide() {} };
  openModals.setState([], true);
});
// Also clears the recorded calls, which the tests count from zero.
afterEach(() => void vi.resetAllMocks());

describe('selecting', () => {
  /** A letter is a tap on that file, and "_" before it makes it a long press. */
  function play(steps: string, options: SelectionOptions) {
    // Ranges run through this order. "z" is missing on purpose: it stands for an anchor that is no
    // longer in the list.
    store.dispatch(updateCameraRollPhotos({ photos: filesOf('abcdefghiGFL'), isOverride: true }));
    const rules = selectionRules({ maxSelection: 10, isAgreeGifFile: true, bothGiftAndImage: true, ...options });
    // Spaces match nothing and only make the steps easier to read. In "_b e g", "b" is pressed
    // long, then "e" and "g" are tapped.
    for (const [, isLong, letter] of steps.matchAll(/(_?)([a-z])/gi)) {
      (isLong ? rules.onSelectMediaLongPress : rules.onToggleSelectMedia)(file(letter!));
    }
    return lettersOf(getCurrentSelection());
  }

  // Sends each tap through the rules for GIFs on their own. With "Ga" the list begins with a GIF,
  // so the photo wins without a question.
  const apart = { bothGiftAndImage: false };
  // A forward range adds what follows the anchor and is cut: "a _c f" would give "acdef", and a
  // limit of 3 leaves "acd". A backward range puts the tapped file first, so "_e b" becomes "eb"
  // and then "ebcd". That file needs room of its own: "a _f c" already makes three with "c", so
  // the whole range is refused. Files that are too large are left out of a range without a toast,
  // while a direct tap on one shows the reason.
  test.each<[string, string, SelectionOptions, string, RegExp?]>([
    ['files keep the order of picking', 'cab a', {}, 'cb'],
    ['the limit refuses, but a file can still be removed', 'abcd b', { maxSelection: 3 }, 'ac', /up to 3/],
    ['a single pick replaces the last', 'ab', { isSingleSelect: true }, 'b'],
    ['a single pick is undone by a second tap', 'aa', { isSingleSelect: true }, ''],
    ['a range runs forwards, and then ends', '_b e g', {}, 'bcdeg'],
    ['a range runs backwards', '_e b', {}, 'ebcd'],
    ['a backward range does not repeat a selected file', 'b _e b', {}, 'becd'],
    ['a tap on the anchor takes it back', '_b b e', {}, 'e'],
    ['a forward range is cut at the limit', 'a _c f', { maxSelection: 3 }, 'acd'],
    ['a backward range is refused at the limit', 'a _f c', { maxSelection: 3 }, 'af', /up to 3/],
    ['a range skips a file that is too large', '_g i', {}, 'gi'],
    ['a file that is too large is refused', 'h', {}, '', /100MB/],
    ['an anchor that has left the device makes a plain tap', '_z c', {}, 'zc'],
    ['GIFs can be forbidden', 'G', { isAgreeGifFile: false }, '', /GIF/],
    ['a photo replaces a GIF', 'Ga', apart, 'a'],
    ['a GIF replaces a GIF', 'GF', apart, 'F'],
    ['a GIF on its own must be small', 'L', apart, '', /2MB/],
    ['a GIF among photos may be large', 'aL', {}, 'aL'],
  ])('%s', (_, steps, options, selected, toast) => {
    expect(play(steps, options)).toBe(selected);
    expect(toasts).toEqual(toast ? [expect.stringMatching(toast)] : []);
  });

  test.each([
    ['Cancel', 'ab'],
    ['Confirm', 'G'],
  ])('a GIF after photos asks, and "%s" leaves %s', (answer, selected) => {
    // Nothing is selected before the question is answered, so the photos are still there while the
    // dialog is open.
    expect(play('abG', apart)).toBe('ab');
    const { buttons } = openModals.getState()[0]!.props as AlertOptions;
    buttons!.find(({ text }) => text === answer)!.onPress!();
    expect(lettersOf(getCurrentSelection())).toBe(selected);
  });

  test('deselecting keeps what is already on the server', () => {
    // A `url` marks a file as being on the server. Only "a" has none, so only "a" is dropped.
    store.dispatch(updateCameraRollSelected([file('a'), { ...file('b'), url: 'b.jpg' }]));
    deselectNewFiles();
    expect(lettersOf(getCurrentSelection())).toBe('b');
  });
});

describe('reading an album', () => {
  const pageOf = (letters: string, hasNextPage: boolean): GalleryPage => ({
    entries: [...letters].map(uri => ({
      node: {
        type: 'image/jpeg',
        image: { uri, filename: uri, fileSize: 1, extension: null, playableDuration: null, width: 1, height: 1 },
      },
    })),
    endCursor: letters.at(-1),
    hasNextPage,
  });

  /** Starts a fetch whose pages the test hands out. */
  function startFetch() {
    // Each fetch has its own queue of open requests. The function returned below answers the
    // oldest one and gives the list as it is after that page.
    const waiting: ((page: GalleryPage) => void)[] = [];
    const ask = () => new Promise<GalleryPage>(resolve => void waiting.push(resolve));
    const page = vi.spyOn(gallery, 'page').mockImplementation(ask);
    const callback = vi.fn();
    void fetchAlbum({ albumName: '', assetType: 'All', pageSize: 2, callback });
    return async (letters: string, hasNextPage = true) => {
      // A newer fetch has put its own `ask` in place. Without setting this one again, the next
      // request of an older fetch would land in the newer one's queue.
      page.mockImplementation(ask);
      // Cleared before the answer, so that the wait below ends with this page and not with an
      // earlier one.
      callback.mockClear();
      waiting.shift()!(pageOf(letters, hasNextPage));
      await vi.waitFor(() => expect(callback).toHaveBeenCalled());
      return lettersOf(getCurrentPhotoList());
    };
  }

  test('a second reading keeps the rest of the list until it has ended', async () => {
    store.dispatch(updateCameraRollPhotos({ photos: filesOf('abcdef'), isOverride: true }));
    const answer = startFetch();
    // The page goes to the front and the old files that it lacks follow: "ze", then "abcd" and
    // "f". Only the last page shows that "b" and "f" are gone.
    expect(await answer('ze')).toBe('zeabcdf');
    // This selector gives just the pages read so far, without the rest of the older list.
    expect(lettersOf(getCameraRollPhotos()(store.getState()))).toBe('ze');
    expect(await answer('ac')).toBe('zeacbdf');
    expect(await answer('d', false)).toBe('zeacd');
  });

  test('a late page is written after a stop, but not among the pages of a newer fetch', async () => {
    const stopped = startFetch();
    stopAlbumFetch('');
    expect(await stopped('ab')).toBe('ab');
    // The page said that more would follow, yet the stopped fetch doesn't ask for it.
    expect(gallery.page).toHaveBeenCalledTimes(1);

    const old = startFetch();
    await old('ab');
    await old('cd');
    const newer = startFetch();
    await newer('ab');
    // Arrives between two pages of the newer fetch. Its callback still runs, but "ef" must not get
    // in before "cd".
    await old('ef');
    await newer('cd');
    expect(await newer('ef', false)).toBe('abcdef');
  });

  test('a photo that is saved meanwhile is listed once', async () => {
    const answer = startFetch();
    await answer('za');
    // Adds a single photo without replacing the list, while the fetch is still running. The next
    // page then repeats "a", so both kinds of overlap are covered.
    store.dispatch(updateCameraRollPhotos({ photos: [file('z')] }));
    expect(await answer('ab', false)).toBe('zab');
  });

  test('an album whose first photo cannot be read is listed and counted all the same', async () => {
    const albums = [
      { title: 'Camera', count: 3 },
      { title: 'Broken', count: 4 },
    ];
    vi.spyOn(gallery, 'albums').mockResolvedValue(albums);
    vi.spyOn(gallery, 'page').mockResolvedValueOnce(pageOf('a', true)).mockRejectedValueOnce(new Error('Unreadable'));
    // The first entry counts all albums, 3 + 4 = 7. The second album's page fails, which costs it
    // only its thumbnail.
    expect(await getAlbums('All')).toEqual([{ count: 7 }, { ...albums[0], thumbnail: 'a' }, albums[1]]);
  });
});

describe('confirming', () => {
  const callback = vi.fn();
  function confirm(selection: FileSelectedModel[], params: Partial<Picker>) {
    store.dispatch(updateCameraRollSelected(selection));
    confirmSelection({ callback, sendAllInOne: true, maxSelection: 3, ...params });
    // The last screen opened and its parameters. There is none if the files were handed back at
    // once.
    return vi.mocked(push).mock.lastCall as unknown as [string, { callback(result: unknown): void }];
  }

  test.each<[string, string, Partial<Picker>]>([
    ['nothing', '', {}],
    ['a single GIF', 'G', { maxSelection: 1 }],
    ['pictures that are not to be cropped', 'ab', { canCrop: false }],
  ])('%s: handed back at once', (_, letters, params) => {
    confirm(filesOf(letters), params);
    expect(lettersOf(callback.mock.lastCall![0])).toBe(letters);
    expect(goBack).toHaveBeenCalledOnce();
  });

  test('a cropped picture closes the crop screen with the picker', () => {
    // Noted as taken with the camera, which is why the result below carries that source.
    addCapturedImageId('c');
    const [screen, crop] = confirm([file('c')], { aspectRatio: 2 / 3 });
    expect([screen, crop]).toMatchObject([ScreenConstant.PHOTO_CROP_SCREEN, { aspectRatio: 2 / 3, canGoBack: false }]);
    crop.callback('cropped');
    expect(callback.mock.calls).toMatchObject([[[{ uri: 'c', cropUri: 'cropped', imageSource: 'CAMERA' }], true]]);
    // Two screens are closed together, the crop screen and the picker beneath it.
    expect(pop).toHaveBeenCalledWith(2);
  });

  test('of several pictures only the edited ones get a copy, and a stored one is then uploaded anew', () => {
    const stored = (letter: string) => ({ ...file(letter), id: letter, url: letter });
    const [, preview] = confirm([stored('a'), stored('b')], {});
    // The preview answers with one address for each picture, in order. "a" is unchanged and keeps
    // its id; "cropped" differs from "b", so that file gets a copy and loses its id.
    preview.callback(['a', 'cropped']);
    expect(callback.mock.lastCall![0].map(({ id, cropUri }: FileSelectedModel) => [id, cropUri])).toEqual([
      ['a', undefined],
      [undefined, 'cropped'],
    ]);
  });

  test.each([
    [29, 1, 0],
    [30, 0, 1],
  ])('%i files in a chat make %i messages and %i albums', (count, messages, albums) => {
    // Only the number matters here, so the same letter will do. Without cropping, no preview comes
    // in between.
    confirm(filesOf('a'.repeat(count)), { isFromChat: true, canCrop: false });
    expect([callback, vi.mocked(navigate)].map(({ mock }) => mock.calls.length)).toEqual([messages, albums]);
  });
});
