/*
 * Renders components that throw and checks what the user is left with: a row shows a placeholder
 * while its neighbours stay, and a modal closes while the screen below it stays. The hooks silence
 * the console, watch the crash reports and catch toasts in a mock. The document is emptied after
 * each test, because the assertions read the text of the whole body.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { crashReports } from '@/core/platform/crashReports';
import { isAnyModalOpen, pushModal, toastRef } from '@/core/utils/feedback';
import { mount } from '@tests/helpers/mount';
import { DraggableStrip } from '../drag/DraggableStrip';
import { MyFlatList } from '../lists/MyFlatList';
import { ModalFrame } from '../modals/ModalFrame';
import { ModalHost } from '../modals/ModalHost';
import { ModalName } from '../modals/modalNames';
import { registerModals } from '../modals/modalRegistry';
import { guardRows } from './guardRows';

// Vitest hoists this above the imports, so the factory loads react-native itself instead of using
// an imported name.
vi.mock('@shopify/flash-list', async () => ({ FlashList: (await import('react-native')).FlatList }));

const toast = vi.fn();

function Broken(): never {
  throw new Error('broken');
}

beforeEach(() => {
  // React logs every error that a boundary catches.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // A spy without an implementation of its own: the real `report` still runs.
  vi.spyOn(crashReports, 'report');
  toastRef.current = { show: toast, hide() {} };
});

afterEach(() => {
  vi.restoreAllMocks();
  // One mock serves all the tests, so its calls are cleared for each test to count only its own.
  toast.mockClear();
  document.body.replaceChildren();
});

test('a row whose renderItem throws is reported once, and recovers when it is recycled', async () => {
  const renderRow = guardRows(({ item }: { item: { name?: string } }) => item.name!.toUpperCase());
  // Both renders get this same object. The item is the boundary's reset key, so a new but equal
  // object would make the row throw and be reported again.
  const bad = {};
  const { render } = await mount(renderRow({ item: bad }));
  await render(renderRow({ item: bad }));
  expect(document.body.textContent).toBe('This item can’t be shown.');
  expect(crashReports.report).toHaveBeenCalledExactlyOnceWith(expect.any(TypeError), 'row');

  // Another item changes the reset key, which clears the failure.
  await render(renderRow({ item: { name: 'Ann' } }));
  expect(document.body.textContent).toBe('ANN');
});

test.each([
  ['a plain list', MyFlatList],
  ['a strip whose items can be dragged', DraggableStrip],
])('a row of %s that fails leaves the others', async (_, List) => {
  // The first item has no name, so `trim` throws for that row alone.
  const { unmount } = await mount(
    <List
      data={[{}, { name: 'Ann' }]}
      renderItem={({ item }: { item: { name?: string } }) => <>{item.name!.trim()}</>}
    />,
  );
  expect(document.body.textContent).toBe('This item can’t be shown.Ann');
  await unmount();
});

test('a modal opened by name that fails closes with a toast, and leaves the screen', async () => {
  registerModals({ [ModalName.MY_ACTION_SHEET]: Broken });
  const { unmount } = await mount(
    <>
      Screen
      <ModalHost />
    </>,
  );
  await act(async () => pushModal(ModalName.MY_ACTION_SHEET, {}));
  expect(document.body.textContent).toBe('Screen');
  expect(isAnyModalOpen()).toBe(false);
  expect(toast).toHaveBeenCalledOnce();
  await unmount();
});

test("a screen's own modal that fails asks to be closed, and gets another try when it is opened again", async () => {
  const onClose = vi.fn();
  const modal = (visible: boolean, isBroken: boolean) => (
    <ModalFrame visible={visible} onClose={onClose}>
      {isBroken ? <Broken /> : 'Mended'}
    </ModalFrame>
  );
  const { render, unmount } = await mount(modal(true, true));
  expect(onClose).toHaveBeenCalledOnce();
  // `onClose` is a mock that changes nothing, so the test closes the modal itself. Only then does
  // the next render count as opening it again.
  await render(modal(false, true));
  await render(modal(true, false));
  expect(document.body.textContent).toBe('Mended');
  await unmount();
});
