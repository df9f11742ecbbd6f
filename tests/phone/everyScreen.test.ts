import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import type * as Navigation from '@/core/navigation/navigation';
import type { RouteName } from '@/core/navigation/routeParams';
import { mainTabs, ScreenConstant } from '@/core/navigation/screenConstant';
import type * as ModalRegistry from '@/core/ui/modals/modalRegistry';
import type * as Feedback from '@/core/utils/feedback';
import { startServer, type RunningServer } from '@server/start';
import { BUILT_FOR } from './buildBundle';
import { loadBundle } from './bundle';
import { modals } from './modals';
import { Phone } from './phone';
import { routes } from './routes';
import type { Name } from './screen';
import { openChat, passWelcome, signIn } from './steps';

const BACKDROP = 'Between two screens';

let server: RunningServer;
let phone: Phone;

const navigation = () => phone.require<typeof Navigation>('src/core/navigation/navigation.ts');
const modalRegistry = () => phone.require<typeof ModalRegistry>('src/core/ui/modals/modalRegistry.ts');
const feedback = () => phone.require<typeof Feedback>('src/core/utils/feedback.ts');

function openRoute(name: RouteName, params: object) {
  const isOpenAlready = name === ScreenConstant.MAIN || mainTabs.includes(name);
  navigation()[isOpenAlready ? 'navigate' : 'push'](name, phone.adopt(params));
}

async function closeEverything() {
  feedback().closeAllModals();
  const { navigationRef, canGoBack } = navigation();
  if (canGoBack()) navigationRef.dispatch({ type: 'POP_TO_TOP' });
  await phone.see('My Vemo');
}

/** Opens something above an empty page, so that all there is to see is its own, and closes it again. */
async function visit(open: () => void, sees: Name) {
  openRoute(ScreenConstant.WEBVIEW, { title: BACKDROP, url: BUILT_FOR });
  await phone.see(BACKDROP);
  expect(phone.shows(sees), `${sees} shows on other screens too`).toBe(false);
  open();
  await phone.see(sees);
  // Many screens fetch or take the focus only after a delay.
  await phone.waitAMoment();
  await phone.settle();
  await closeEverything();
}

beforeAll(async () => {
  server = await startServer({ quiet: true });
  phone = new Phone(server.url);
  await passWelcome(phone);
  await signIn(phone, 'emma');
  // The photo picker, the scanner, the contact lists and the map ask for these, and would wait for an answer.
  const media = ['READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO', 'READ_MEDIA_VISUAL_USER_SELECTED', 'ACCESS_MEDIA_LOCATION'];
  const others = ['CAMERA', 'READ_CONTACTS', 'ACCESS_FINE_LOCATION', 'ACCESS_COARSE_LOCATION'];
  for (const name of [...media, ...others]) phone.android.granted.add(`android.permission.${name}`);
  // Messages are fetched on the way into a chat, which opening its route alone leaves out.
  await openChat(phone, 'Daniel Okafor');
  await phone.see('Do captains bring the oranges?');
  await closeEverything();
});

// A screen that has failed may have taken the app down, which must not fail the next ones.
beforeEach(({ onTestFailed }) =>
  onTestFailed(async () => {
    phone.restart();
    await phone.see('My Vemo');
  }),
);

afterAll(() => phone.close().finally(() => server.close()));

test.each(Object.entries(routes))('the route %s opens', (name, { params, sees }) =>
  visit(() => openRoute(name as RouteName, params), sees),
);

test.each(Object.entries(modals))('the modal %s opens', (name, { props, sees }) =>
  visit(() => modalRegistry().openModal(name as keyof ModalRegistry.ModalProps, phone.adopt(props)), sees),
);

test('no modal is registered without declaring its props, which would keep it out of the table', () => {
  expect(Object.keys(modalRegistry().modalList).filter(name => !(name in modals))).toEqual([]);
});

// A module runs only when it is first used, so one that fails at once would wait for whoever needs it.
test('every source file in the bundle loads', async () => {
  const ours = loadBundle().files.filter(file => file.startsWith('src/'));
  expect(ours).toContain('src/core/platform/keyValue/index.ts');
  for (const file of ours) phone.require(file);
  await phone.settle();
});
