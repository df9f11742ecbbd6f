import { useIsFocused } from '@react-navigation/core';
import { useEffect, useLayoutEffect, useRef, type CSSProperties, type ReactNode } from 'react';
import { isInReach } from './isInReach.web';
import { isOnTouchScreen, stopsAround } from './stopsAround.web';

/** By outermost screen. What had the focus may disappear while a dialog has it, or just as one closes. */
const lastFocused = new WeakMap<Element, ReturnType<typeof stopsAround>>();

function rememberFocus({ target }: FocusEvent) {
  if (!(target instanceof HTMLElement)) return;
  const screen = [...document.querySelectorAll('[data-screen]')].find(found => found.contains(target));
  if (screen) lastFocused.set(screen, stopsAround(target));
}

// An open modal listens on the document and takes the focus back. The window hears first, so a field with `autoFocus` in a
// screen that opens under a modal is remembered, too.
window.addEventListener('focus', rememberFocus, true);

const firstInReach = (parent: ParentNode, selector: string) =>
  [...parent.querySelectorAll<HTMLElement>(selector)].find(isInReach);

/** One that is still being fetched may be drawn without its text. */
const TITLE = '[role="heading"]:not(:empty)';

/** Without the app's own tabs, which are links, and stand at the end of the page. */
const CHOSEN_TAB = '[role="tab"][aria-selected="true"]:not(a)';

/**
 * Focuses the title, so that screen readers announce the screen; without a title the chosen tab, or else the top of the
 * screen.
 */
function focusStartOf(screen: HTMLElement) {
  const title = firstInReach(screen, TITLE);
  const tab = title ? undefined : firstInReach(screen, CHOSEN_TAB);
  const start = title ?? tab ?? firstInReach(screen, '[data-screen-start]');
  if (!start) return;
  if (start !== tab) {
    start.tabIndex = -1;
    start.style.outline = 'none';
  }
  start.focus({ preventScroll: true });
  if (!title) focusTitleOnceThere(screen, start);
}

/** A profile's title is the name, which may have to be fetched. Ends when the person moves on. */
function focusTitleOnceThere(screen: HTMLElement, start: HTMLElement) {
  const changes = new MutationObserver(() => {
    // A page in a background tab gets no event "blur".
    if (document.activeElement !== start) changes.disconnect();
    else if (firstInReach(screen, TITLE)) focusStartOf(screen);
  });
  changes.observe(screen, { childList: true, subtree: true });
}

function hasFocus() {
  const focused = document.activeElement;
  return focused !== null && focused !== document.body && isInReach(focused);
}

/** Leaves the focus alone if it is somewhere useful: in a field with `autoFocus`, in a modal, on the tab bar. */
function focusFrontScreen() {
  // The outermost screen, which also tracks the focus of its tabs and the tab bar.
  const screen = firstInReach(document, '[data-screen]');
  if (!screen || hasFocus()) return;
  lastFocused.get(screen)?.findNext()?.focus({ preventScroll: true });
  if (!hasFocus()) focusStartOf(screen);
}

/**
 * The browser gives the focus to nothing when its element disappears or is disabled: a screen reader then says nothing, and
 * typing goes nowhere.
 */
function keepFocus({ target, relatedTarget }: FocusEvent) {
  if (relatedTarget || !(target instanceof HTMLElement) || isOnTouchScreen()) return;
  const { isLost, findNext } = stopsAround(target);
  // React is in the middle of the change that takes the element away.
  queueMicrotask(() => {
    if (!document.hasFocus() || hasFocus() || !isLost()) return;
    findNext()?.focus({ preventScroll: true });
    focusFrontScreen();
  });
}

window.addEventListener('focusout', keepFocus, true);

const fill: CSSProperties = { display: 'flex', flexDirection: 'column', flex: '1 1 0px', minHeight: 0 };

/** Makes a covered screen inert. Moves the focus into a screen when it opens, and restores it on return. */
export function ScreenFocus({ children }: { children: ReactNode }) {
  const isInFront = useIsFocused();
  useEffect(() => {
    if (isInFront) focusFrontScreen();
  }, [isInFront]);
  return (
    <div data-screen inert={!isInFront} style={fill}>
      <div data-screen-start />
      {children}
    </div>
  );
}

/** Goes beside content that arrives after its screen has opened. Does nothing if the user has moved the focus. */
export function FocusTitleOnMount() {
  useEffect(() => {
    const screen = document.querySelector('[data-screen-start]:focus')?.parentElement;
    if (screen) focusStartOf(screen);
    // The title of the placeholder may have had the focus, and is gone now.
    else focusFrontScreen();
  }, []);
  return null;
}

/**
 * Goes among buttons that appear away from the focus, and gives it to the first of them. Scrolling to it would make a panel
 * jerk that is still growing.
 */
export function FocusFirstOnMount() {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    firstInReach(place.current!.parentElement!, 'button, [role=button]')?.focus({ preventScroll: true });
  }, []);
  return <div ref={place} hidden />;
}

/**
 * Goes inside a modal. While that fades out, it no longer keeps the focus from a screen that it has opened. At its end, the
 * modal itself returns the focus only to the element that had it before, which fails if a field of the modal had
 * `autoFocus`, or if the modal has opened another screen.
 */
export function ModalFocus({ isOpen }: { isOpen: boolean }) {
  const place = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    // The whole modal: its focus trap is outside what we render.
    const modal = place.current?.closest<HTMLElement>('body > *');
    if (modal) modal.inert = !isOpen;
  }, [isOpen]);
  // After the modal's own attempt.
  useEffect(() => () => queueMicrotask(focusFrontScreen), []);
  return <div ref={place} hidden />;
}
