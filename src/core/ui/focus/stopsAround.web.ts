import { isInReach } from './isInReach.web';

const STOPS = 'button, input, textarea, a[href], [tabindex="0"]';

/** They only have the focus because their screen has opened. */
const STARTS = '[role="heading"], [data-screen-start]';

const canHaveFocus = (element: HTMLElement) =>
  isInReach(element) && (element.checkVisibility?.() ?? true) && !element.matches(':disabled, [aria-disabled="true"]');

/** Nobody misses the focus there, and a field would bring up the keyboard. */
export const isOnTouchScreen = () => matchMedia('(pointer: coarse)').matches;

/** Notes the stops of the Tab key around an element while it is still there, the nearest before it first. */
export function stopsAround(element: HTMLElement) {
  // Whatever takes a title's place has one of its own. A button that was just disabled is no stop any more, either.
  const isAlone = element.matches(STARTS) || isOnTouchScreen();
  const around = isAlone ? undefined : element.closest('[data-screen], [aria-modal="true"]');
  const stops = [...(around?.querySelectorAll<HTMLElement>(STOPS) ?? [])].filter(({ tabIndex }) => tabIndex >= 0);
  const isBefore = (stop: HTMLElement) =>
    (stop.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;
  const nearest = [element, ...stops.filter(isBefore).reverse(), ...stops.filter(stop => !isBefore(stop))];
  return {
    isLost: () => !canHaveFocus(element),
    /** The element itself, if it can have the focus. */
    findNext: () => nearest.find(canHaveFocus),
  };
}
