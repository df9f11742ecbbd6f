import { isInReach } from './isInReach.web';

const STOPS = 'button, input, textarea, a[href], [tabindex="0"]';

const canHaveFocus = (element: HTMLElement) =>
  isInReach(element) && (element.checkVisibility?.() ?? true) && !element.matches(':disabled, [aria-disabled="true"]');

/** Notes the stops of the Tab key around an element while it is still there, the nearest before it first. */
export function stopsAround(element: HTMLElement) {
  // A title is no stop. Whatever takes its place has one of its own.
  const screen = element.tabIndex < 0 ? undefined : element.closest('[data-screen]');
  const stops = [...(screen?.querySelectorAll<HTMLElement>(STOPS) ?? [])].filter(({ tabIndex }) => tabIndex >= 0);
  const isBefore = (stop: HTMLElement) =>
    (stop.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;
  const nearest = [...stops.filter(isBefore).reverse(), ...stops.filter(stop => !isBefore(stop))];
  return {
    isLost: () => !canHaveFocus(element),
    findNext: () => nearest.find(canHaveFocus),
  };
}
