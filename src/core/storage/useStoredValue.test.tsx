import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, test } from 'vitest';
import { storage } from './keyValue';
import { useStoredRecord } from './useStoredValue';

(globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = true;

test('every component that shows a stored record follows its changes', async () => {
  let save: (place: { city: string } | undefined) => void = () => {};
  function Place() {
    const [place, setPlace] = useStoredRecord<{ city: string }>('HOME_ADDRESS_SELECTED');
    save = setPlace;
    return <i>{place?.city ?? 'none'}</i>;
  }
  const page = document.createElement('div');
  await act(async () =>
    createRoot(page).render(
      <>
        <Place />
        <Place />
      </>,
    ),
  );
  expect(page.textContent).toBe('nonenone');
  await act(async () => save({ city: 'Seoul' }));
  expect(page.textContent).toBe('SeoulSeoul');
  expect(storage.get('HOME_ADDRESS_SELECTED')).toBe('{"city":"Seoul"}');
  await act(async () => storage.set('HOME_ADDRESS_SELECTED', '{"ci'));
  expect(page.textContent).toBe('nonenone');
  await act(async () => save(undefined));
  expect(storage.get('HOME_ADDRESS_SELECTED')).toBeUndefined();
});
