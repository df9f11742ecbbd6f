/*
 * Tests toasts, the loading overlay and the list of open modals without drawing anything: fakes
 * are put into the refs, and modals are read from the `openModals` store. A modal leaves in two
 * steps, which the tests take by hand: closing makes it invisible, and `removeModal` drops its
 * entry by id, after which a waiting one can appear. The store and the `show` mock are shared, so
 * both are emptied after each test, and the fake toast is put back before each, because some tests
 * replace it.
 */
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { RequestFailure } from '@/core/network/failure';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import {
  closeAllModals,
  closeModalsOfScreen,
  hideLoading,
  holdLoading,
  isAnyModalOpen,
  openModals,
  progressDialogRef,
  pushModal,
  removeModal,
  showAlertDialog,
  showError,
  showLoading,
  showSuccess,
  showToast,
  toastRef,
} from '@/core/utils/feedback';
import { ModalName } from './modalNames';
import { closeModal, openModal, registerModals } from './modalRegistry';

const show = vi.fn();
const Sheet = () => null;

beforeEach(() => {
  toastRef.current = { show, hide: () => {} };
  registerModals({ [ModalName.MY_ACTION_SHEET]: Sheet });
});

afterEach(() => {
  show.mockClear();
  openModals.setState([], true);
});

/**
 * Closed modals can stay in the store until they are removed, so only the visible ones count. Ids
 * are left out because they differ with each opening.
 */
const shown = () =>
  openModals
    .getState()
    .filter(({ visible }) => visible)
    .map(({ name, props }) => [name, props]);

test('an error is shown, but not that there is no connection', () => {
  showError(null);
  showError('');
  showError(i18n.t('error_app_network_error'));
  expect(show).not.toHaveBeenCalled();
  showError('The album is full', 1000);
  expect(show).toHaveBeenCalledExactlyOnceWith({ type: 'error', title: 'The album is full' }, 1000);
  // The message about the missing connection is held back by `showError` alone: the same text
  // given to `showToast` directly is the second call.
  showToast({ type: 'error', title: i18n.t('error_app_network_error') });
  expect(show).toHaveBeenCalledTimes(2);
});

test('a success is shown only when it is forced', () => {
  showSuccess('Saved');
  showSuccess('', 2000, true);
  expect(show).not.toHaveBeenCalled();
  showSuccess('Paid', undefined, true);
  expect(show).toHaveBeenCalledExactlyOnceWith({ type: 'success', title: 'Paid' }, 2000);
});

test('a new try takes away the last one’s error, and keeps its own', async () => {
  let told: string | undefined;
  // This fake remembers only the title now on view, so a toast that was hidden reads as undefined.
  toastRef.current = { show: ({ title }) => void (told = title), hide: () => void (told = undefined) };
  const ask = (error?: string) =>
    underOverlay(async () => {
      if (error) throw new RequestFailure('refused', { code: 400, message: error });
    });
  await ask('Wrong password');
  expect(told).toBe('Wrong password');
  await ask('Wrong code');
  expect(told).toBe('Wrong code');
  // This try succeeds and shows nothing itself, so the old message can only be gone because the
  // new try hid it.
  await ask();
  expect(told).toBeUndefined();
});

test('the loading overlay is one flag, but whoever pays keeps it until they are done', () => {
  let isShown = false;
  progressDialogRef.current = { show: () => void (isShown = true), hide: () => void (isShown = false) };
  onTestFinished(() => void (progressDialogRef.current = null));
  // Two calls to show need only one to hide, as nothing is counted.
  showLoading();
  showLoading();
  hideLoading();
  expect(isShown).toBe(false);

  const release = holdLoading();
  hideLoading();
  expect(isShown).toBe(true);
  release();
  expect(isShown).toBe(false);
  // A release function ends its own hold only. Calling the first one again must not end the hold
  // that `other` stands for.
  const other = holdLoading();
  release();
  expect(isShown).toBe(true);
  other();
});

test('feedback calls made before the UI is mounted do not throw', () => {
  toastRef.current = null;
  expect(() => {
    showLoading();
    showError('lost');
    closeModal(ModalName.SPLASH_NETWORK_ERROR);
  }).not.toThrow();
});

test('closing one modal and opening another, or the same again, leaves the new one', () => {
  openModal(ModalName.MY_ACTION_SHEET, { title: 'first' });
  const [first] = openModals.getState();
  closeModal(ModalName.MY_ACTION_SHEET);
  openModal(ModalName.MY_ACTION_SHEET, { title: 'second' });
  // The first sheet is removed late, while the second is already open under the same name. Removal
  // goes by id, so the second one stays.
  removeModal(first!.id);
  expect(shown()).toEqual([[ModalName.MY_ACTION_SHEET, { title: 'second' }]]);

  closeModal(ModalName.MY_ACTION_SHEET);
  showAlertDialog({ message: 'Deleted' });
  expect(shown()).toEqual([[ModalName.ALERT, { message: 'Deleted' }]]);

  closeAllModals();
  expect(isAnyModalOpen()).toBe(false);
});

describe('what comes unasked is seen, one after the other', () => {
  const refused = { message: 'Cannot access location.' };
  const greeting = { title: 'Welcome' };
  /** What the host does when the person has closed the topmost one and it has faded out. */
  const closeShown = () => {
    // The id is read before closing, since afterwards the modal is no longer visible and couldn't
    // be found this way. If nothing is visible, this throws and the test fails.
    const { id, name } = openModals.getState().findLast(({ visible }) => visible)!;
    closeModal(name);
    removeModal(id);
  };
  const GUIDE = ModalName.MAP_GUIDELINE_CREATE_POST_MODAL;
  const guide = [GUIDE, {}];
  const alert = (props: object) => [ModalName.ALERT, props];

  test.each([
    ['an alert leaves an open one alone', [alert(greeting), alert(refused)], [alert(greeting), alert(refused)]],
    ['the map’s guide doesn’t lie over an alert', [alert(refused), guide], [alert(refused), guide]],
    ['nor an alert over the guide', [guide, alert(refused)], [guide, alert(refused)]],
    [
      'what several requests say is said once',
      [alert(refused), alert(greeting), alert({ ...refused }), alert({ ...greeting }), alert(greeting)],
      [alert(refused), alert(greeting)],
    ],
  ])('%s', (_, opened, seen) => {
    // Everything is pushed before anything is closed. In the last case five alerts are pushed but
    // two are seen: the copies are new objects with equal content, so duplicates are recognised by
    // content and not by identity.
    for (const [name, props] of opened) pushModal(name as ModalName, props as object);
    for (const expected of seen) {
      expect(shown()).toEqual([expected]);
      closeShown();
    }
    expect(openModals.getState()).toEqual([]);
  });

  test('the answer to a question comes before what waits', () => {
    showAlertDialog({ message: 'Delete?' });
    showAlertDialog(refused);
    // The question is closed but not yet removed, so `refused` still waits. "Deleted" is shown at
    // once in this gap, and `refused` follows when "Deleted" has been closed and removed.
    closeModal(ModalName.ALERT);
    showAlertDialog({ message: 'Deleted' });
    for (const props of [{ message: 'Deleted' }, refused]) {
      expect(shown()).toEqual([alert(props)]);
      closeShown();
    }
  });

  test.each([
    ['who signs out leaves behind what waits', closeAllModals, []],
    [
      'who goes to another screen sees the alert that waits, but not the map’s guide',
      closeModalsOfScreen,
      [alert(refused)],
    ],
  ])('%s', (_, leave, seen) => {
    showAlertDialog(greeting);
    pushModal(GUIDE, {});
    showAlertDialog(refused);
    leave();
    // The greeting is still the first entry, though invisible. Its removal is the moment at which
    // a waiting modal would appear, so only now can the test tell what was left behind.
    removeModal(openModals.getState()[0]!.id);
    expect(shown()).toEqual(seen);
  });

  test('an alert that the next screen may have caused stays on it', () => {
    const damaged = { message: 'Damaged', outlivesScreen: true };
    showAlertDialog(damaged);
    // The plain greeting in the test above is closed by this same call; `outlivesScreen` makes the
    // difference.
    closeModalsOfScreen();
    expect(shown()).toEqual([alert(damaged)]);
  });
});
