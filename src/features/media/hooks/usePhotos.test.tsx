// @vitest-environment happy-dom
import { configureStore } from '@reduxjs/toolkit';
import { act, useEffect } from 'react';
import { Provider } from 'react-redux';
import { expect, test } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { cameraRollReducer, finishCameraRollFetch, updateCameraRollPhotos } from '../data/cameraRollSlice';
import { usePhotos } from './usePhotos';

// With a limit of 3, the second read changes nothing: after its page `ab`, the `c` that it hasn't
// reached yet still comes from the earlier read. In the third, `a` fills the last place until `cd`
// arrives, hence `zba` and then `zbc`.
test('only a page that changes the first files renders the grid', async () => {
  const store = configureStore({ reducer: { cameraRoll: cameraRollReducer } });
  const rendered: string[] = [];
  function Grid() {
    const photos = usePhotos('All', undefined, 'ALL', 3);
    // Without a dependency list the effect runs after every committed render, so `rendered` also
    // reveals renders that changed nothing.
    useEffect(() => void rendered.push(photos.map(({ uri }) => uri).join('')));
    return null;
  }
  async function read(...pages: string[]) {
    for (const [i, letters] of pages.entries()) {
      const photos = [...letters].map(uri => ({ uri }));
      // Each page gets its own `act`, since batched pages would hide the renders in between.
      await act(async () => store.dispatch(updateCameraRollPhotos({ photos, isOverride: i === 0, isFetchList: true })));
    }
    await act(async () => store.dispatch(finishCameraRollFetch('')));
  }

  await mount(
    <Provider store={store}>
      <Grid />
    </Provider>,
  );
  await read('ab', 'cd', 'ef');
  await read('ab', 'cd', 'ef');
  await read('zb', 'cd', 'ef');
  expect(rendered).toEqual(['', 'ab', 'abc', 'zba', 'zbc']);
});
