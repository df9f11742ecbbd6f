/*
 * Checks which picture a tile shows once the store has learned more about a shop than the tile's
 * own item says.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act } from 'react';
import { Provider } from 'react-redux';
import { expect, onTestFinished, test } from 'vitest';
import { clientGetBusinessDetailSuccess, clientReducer } from '@/features/shops/commerce/data/clientSlice';
import { mount } from '@tests/helpers/mount';
import type { GridItem } from '../functions/gridItem';
import { useImageDisplay } from './useImageDisplay';

/**
 * A hook needs a component to run in. This one renders the end of the address as text, or "none"
 * without a picture.
 */
const Address = ({ item }: { item: GridItem }) => useImageDisplay(item)?.split('/').at(-1) ?? 'none';

const file = (url: string) => ({ file_data: { url } });
const shop = { id: 'shop', address: {}, post_media: file('post.jpg'), avatar: 'listed.jpg' };

// The stored avatar wins, then the first stored photo, then the item's own post picture. The last
// row shares the shop's id but is a photo, so a matching id alone must not bring in the shop's
// avatar.
test.each([
  ['a shop: its picture by now', shop, { avatar: 'new.jpg' }, 'thumbnail_new.png'],
  ['a shop without one: its first photo', shop, { medias: [file('photo.jpg')] }, 'thumbnail_photo.png'],
  ['a shop of which nothing more is known', shop, {}, 'post.jpg'],
  ['a photo that has a shop’s id', { id: 'shop', ...file('cat.jpg') }, { avatar: 'new.jpg' }, 'cat.jpg'],
])('a tile shows %s', async (_, item, detail, address) => {
  const store = configureStore({ reducer: { client: clientReducer } });
  const { unmount } = await mount(
    <Provider store={store}>
      <Address item={item} />
    </Provider>,
  );
  // Registered before the check, so the tile is unmounted even if the test fails.
  onTestFinished(unmount);
  // Dispatched after mounting, so the tile has to follow the store and not just read it once.
  await act(async () => store.dispatch(clientGetBusinessDetailSuccess({ id: 'shop', ...detail })));
  expect(document.body.textContent).toBe(address);
});
