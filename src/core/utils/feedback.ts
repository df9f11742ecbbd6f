/**
 * Toasts, the loading overlay and alerts, which every layer above may show. Nothing here renders; the hosts that the
 * root mounts (`ToastHost`, `ProgressDialog`, `ModalHost`) do. Other modals open through `ui/modals/modalRegistry`.
 */
import { createStore } from 'zustand/vanilla';
import i18n from '@/core/i18n/i18n';
import type { AlertOptions } from '@/core/ui/modals/alertOptions';
import type { ModalName } from '@/core/ui/modals/modalNames';
import { latest } from './generation';
import { wait } from './timing';

// --- Toasts ---

export const ToastType = { success: 'success', error: 'error' } as const;
export type ToastType = (typeof ToastType)[keyof typeof ToastType];

export interface Toast {
  type: ToastType;
  title: string;
  desc?: string;
}

interface Handle<T> {
  current: T | null;
}

/** Null while no host is mounted, and calls then do nothing. The same goes for the two refs below. */
export const toastRef: Handle<{ show(toast: Toast, visibilityTime?: number): void; hide(): void }> = { current: null };

export const showToast = (toast: Toast) => toastRef.current?.show(toast);
export const hideToast = () => toastRef.current?.hide();

/** Shows a toast only with `force`: most successes are visible on the screen anyway. */
export function showSuccess(text?: string | null, visibilityTime = 2000, force = false) {
  if (force && text) toastRef.current?.show({ type: ToastType.success, title: text }, visibilityTime);
}

const CONNECTION_ERRORS = [
  'error_app_connect_to_server',
  'error_connect_to_server',
  'error_app_network_error',
] as const;

/** Shows no toast for the connection errors, which would come with every request while offline. */
export function showError(text?: string | null, visibilityTime = 4000) {
  if (!text || CONNECTION_ERRORS.some(key => i18n.t(key) === text)) return;
  toastRef.current?.show({ type: ToastType.error, title: text }, visibilityTime);
}

export const showErrorValidate = () => showError(i18n.t('error_validate'));

// --- The loading overlay: one flag, not a count ---

export const progressDialogRef: Handle<{ show(): void; hide(): void }> = { current: null };

/** Each says whether it still counts: whoever signs out is waited for no longer. */
const holders = new Set<() => boolean>();

export const showLoading = () => progressDialogRef.current?.show();
/** What the person has asked for, and waits for. */
const asked = new Set<symbol>();

/**
 * For what the person has asked for. An error that is still shown belongs to an earlier try. Call the returned function
 * when it has ended.
 */
export function startLoading(): () => void {
  hideToast();
  showLoading();
  const request = Symbol();
  asked.add(request);
  return () => {
    asked.delete(request);
    hideLoading();
  };
}

/**
 * Call it before a notification or a link opens something: a form that is being saved closes itself, and would close that
 * in its place. Resolves once nothing is waited for; to false if something else is to open by then.
 */
export async function untilAnswered(): Promise<boolean> {
  const isWanted = latest('opens above a form');
  while (asked.size > 0) await wait(100);
  return isWanted();
}

/** Hides the overlay, whoever has shown it, unless somebody holds it. */
export function hideLoading() {
  if (![...holders].some(isHolding => isHolding())) progressDialogRef.current?.hide();
}

/**
 * Shows the overlay until the returned function is called, whatever else ends meanwhile. It covers the dialogs that are
 * open by then, but none that opens later.
 */
export function holdLoading(): () => void {
  const isHolding = latest();
  holders.add(isHolding);
  showLoading();
  return () => {
    if (holders.delete(isHolding)) hideLoading();
  };
}

// --- The timed banner ---

export const alertTimeViewRef: Handle<{ show(text: string): void; hide(): void }> = { current: null };

export const showAlertTimeView = (text: string) => alertTimeViewRef.current?.show(text);
export const hideAlertTimeView = () => alertTimeViewRef.current?.hide();

// --- The stack of open modals ---

export interface OpenModal {
  id: number;
  name: ModalName;
  props: object;
  /** False while it waits for its turn, and while it fades out. */
  visible: boolean;
  isWaiting?: boolean;
  /** Something is typed in it, so it closes by its buttons alone. */
  isTyped?: boolean;
}

/** In the order in which they were opened: the last one lies on top. */
export const openModals = createStore<OpenModal[]>(() => []);

const ALERT: typeof ModalName.ALERT = 'MyAlert';

/** These may come unasked, so one that is being read stays, and the next waits until it has been closed. */
const takesTurns = ({ name }: Pick<OpenModal, 'name'>) => name === ALERT || name === 'MapGuidelineCreatePostModal';

const isClosing = ({ visible, isWaiting }: OpenModal) => !visible && !isWaiting;

/** Several requests may fail for one reason, which is told once. */
function saysTheSame(one: AlertOptions, other: AlertOptions) {
  const texts = ['title', 'message', 'renderTitle', 'renderContent'] as const;
  return texts.every(text => one[text] === other[text]);
}

let lastId = 0;

/**
 * Replaces an open modal of the same name, but an alert only if it says the same. Features call `openModal`, which checks
 * the props.
 */
export function pushModal(name: ModalName, props: object) {
  lastId += 1;
  const opened: OpenModal = { id: lastId, name, props, visible: true };
  const isReplaced = (modal: OpenModal) =>
    modal.name === name && (!takesTurns(modal) || isClosing(modal) || saysTheSame(modal.props, props));
  openModals.setState(modals => {
    const others = modals.filter(modal => !isReplaced(modal));
    const isWaiting = takesTurns(opened) && others.some(modal => modal.visible && takesTurns(modal));
    return [...others, isWaiting ? { ...opened, visible: false, isWaiting } : opened];
  }, true);
}

export const hideModals = (shouldHide: (modal: OpenModal) => boolean) =>
  openModals.setState(
    modals => modals.map(modal => (modal.visible && shouldHide(modal) ? { ...modal, visible: false } : modal)),
    true,
  );

function closeModals(isMeant: (modal: OpenModal) => boolean) {
  openModals.setState(modals => modals.filter(modal => !modal.isWaiting || !isMeant(modal)), true);
  hideModals(isMeant);
}

/** Also those that wait: they belong to the person who leaves. */
export const closeAllModals = () => closeModals(() => true);

/**
 * For a change of screen. An alert that still waits comes up on the next one, since nobody has read it yet. What is typed
 * stays.
 */
export const closeModalsOfScreen = () =>
  closeModals(
    ({ name, isWaiting, isTyped, props }) =>
      !isTyped && !(props as AlertOptions).outlivesScreen && (name !== ALERT || !isWaiting),
  );

export const noteTyped = (id: number, isTyped: boolean) =>
  openModals.setState(modals => modals.map(modal => (modal.id === id ? { ...modal, isTyped } : modal)), true);

export const isAnyModalOpen = () => openModals.getState().some(modal => !isClosing(modal));

function withNextInTurn(modals: OpenModal[]) {
  const next = modals.find(({ isWaiting }) => isWaiting);
  if (!next || modals.some(modal => takesTurns(modal) && !modal.isWaiting)) return modals;
  return [...modals.filter(modal => modal !== next), { ...next, visible: true, isWaiting: false }];
}

/** The host removes a faded-out modal by id, so one of the same name that opened meanwhile stays. */
export const removeModal = (id: number) =>
  openModals.setState(modals => withNextInTurn(modals.filter(modal => modal.id !== id)), true);

// --- Alerts ---

export const showMyAlert = (props: AlertOptions) => pushModal(ALERT, props);
export const showAlertDialog = (props: AlertOptions) => showMyAlert({ ...props });

/** Also used directly as a press handler, so the first argument may be an event. */
export function showDevelopingAlert(businessId?: unknown, onLongPress?: () => void) {
  showMyAlert({
    businessId: typeof businessId === 'string' || typeof businessId === 'number' ? businessId : undefined,
    message: i18n.t('msg_app_feature_developing'),
    buttons: [{ text: i18n.t('btn_app_ok'), onLongPress }],
  });
}

export function showDiscardAllChanges(onPress?: () => void) {
  showMyAlert({
    message: i18n.t('msg_app_discard_all_changes'),
    buttons: [
      { text: i18n.t('btn_cancel_booking_confirm_cancel'), style: 'cancel' },
      { text: i18n.t('btn_app_ok'), onPress },
    ],
  });
}
