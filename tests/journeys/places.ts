import type { Page } from '@playwright/test';
import type { OpenAnything } from '@/app/devGallery/openAnything';
import type { RouteParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { BUILT_FOR } from '../phone/buildBundle';
import { modals } from '../phone/modals';
import { routes } from '../phone/routes';

declare const openAnything: OpenAnything;

/** A screen or modal with what it takes. */
export interface Place {
  kind: 'route' | 'modal';
  name: string;
  params: object;
}

const { groupId } = routes[ScreenConstant.CREATE_VOTE_SCREEN].params;

const formParams: Partial<RouteParams> = {
  [ScreenConstant.CREATE_USER_ADDRESS_SCREEN]: {},
  [ScreenConstant.CREATE_BUSINESS_CARD_SCREEN]: {},
  [ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN]: {},
  [ScreenConstant.CREATE_EVENT_SCREEN]: { eventId: 'post-coburg' },
  [ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN]: { groupId, item: { id: 'reports', title: 'Match reports' } },
  [ScreenConstant.CREATE_VOTE_SCREEN]: { groupId, voteId: 'vote-dinner', actionType: 'UPDATE' },
  [ScreenConstant.CREATE_TASK_LIST_STATUS_SCREEN]: { item: { id: 'review', name: 'In review' } },
  [ScreenConstant.CREATE_EXTEND_MESSAGE]: { groupId, isEdit: true, message: { id: 'note', message_id: 1 } },
  [ScreenConstant.CREATE_MAP_POST_SCREEN]: { isCreate: false, post: { id: 'bus', content: 'A bus' } },
};

/** All that the app has, as Emma opens them. */
export const places: Place[] = [
  ...Object.entries(routes).map(([name, { params }]) => ({ kind: 'route' as const, name, params })),
  ...Object.entries(modals).map(([name, { props }]) => ({ kind: 'modal' as const, name, params: props as object })),
];

/** Forms that make what their rows in `places` edit, or edit what those make. */
export const otherForms: Place[] = Object.entries(formParams).map(([name, params]) => ({
  kind: 'route',
  name,
  params,
}));

/** Functions can't be handed to a page, so they are marked here and replaced there. */
const asText = (params: object, url: string) =>
  JSON.stringify(params, (_, value) => (typeof value === 'function' ? { isFunction: true } : value))
    // A web page that the app shows, and not the app once more.
    .replaceAll(`"${BUILT_FOR}"`, `"${url}/metadata.json"`)
    .replaceAll(BUILT_FOR, url);

/** Only the build with the workshop can do this; with its `test`, journeys run in that one. */
export const hasWorkshop = (page: Page) => page.waitForFunction(() => 'openAnything' in globalThis);

/** The first are what the browser itself logs about a missing connection. */
const NO_FAULTS = [
  /^Failed to load resource/,
  /^WebSocket connection to/,
  // The runner puts scripts into every frame, also where a web page's own are forbidden.
  /^Blocked script execution in/,
];

/** Tells of each error that nobody has caught, and of those that the app has logged. */
export function hearFaults(page: Page, note: (fault: string) => void) {
  page.on('pageerror', error => note(String(error.stack ?? error)));
  page.on('console', message => {
    const text = message.text();
    if (message.type() === 'error' && !NO_FAULTS.some(known => known.test(text))) note(text);
  });
}

/** Opens it from wherever the person is, after closing whatever was open. `url` is the back-end's. */
export const openPlace = (page: Page, { kind, name, params }: Place, url: string) =>
  page.evaluate(
    ([opened, called, text]) => {
      openAnything.closeAll();
      const revived = JSON.parse(text, (_, value) => (value?.isFunction ? () => {} : value));
      openAnything[opened](called as never, revived);
    },
    [kind, name, asText(params, url)] as const,
  );

/** The browser's back button. Resolves once the app has heard it, or has been left. */
export const pressBack = (page: Page) =>
  page
    .evaluate(async () => {
      const isHeard = new Promise(resolve => window.addEventListener('popstate', resolve, { once: true }));
      history.back();
      await isHeard;
    })
    .catch(error => {
      if (page.url().startsWith('http')) throw error;
    });
