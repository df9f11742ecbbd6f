import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import type { RouteName } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ModalProps } from '@/core/ui/modals/modalRegistry';
import { startServer, type RunningServer } from '@server/start';
import { newDevice } from './android';
import { BUILT_FOR } from './buildBundle';
import { loadBundle } from './bundle';
import { layoutFaults } from './layoutFaults';
import { modals } from './modals';
import { allowEverything, closeEverything, modalRegistry, openModal, openRoute } from './opening';
import { Phone } from './phone';
import { routes } from './routes';
import type { Name } from './screen';
import { openChat, passWelcome, signIn } from './steps';

const BACKDROP = 'Between two screens';

let server: RunningServer;
let phone: Phone;

/** Opens something above an empty page, so that all there is to see is its own, and closes it again. */
async function visit(name: string, open: () => void, sees: Name) {
  openRoute(phone, ScreenConstant.WEBVIEW, { title: BACKDROP, url: BUILT_FOR });
  await phone.see(BACKDROP);
  expect(phone.shows(sees), `${sees} shows on other screens too`).toBe(false);
  open();
  await phone.see(sees);
  // Many screens fetch or take the focus only after a delay.
  await phone.waitAMoment();
  await phone.settle();
  expect(layoutFaults(phone, name)).toEqual([]);
  await closeEverything(phone);
}

beforeAll(async () => {
  server = await startServer({ quiet: true });
  phone = new Phone(server.url, { hasServices: true, device: newDevice });
  await passWelcome(phone);
  await signIn(phone, 'emma');
  allowEverything(phone);
  // Messages are fetched on the way into a chat, which opening its route alone leaves out.
  await openChat(phone, 'Daniel Okafor');
  await phone.see('Do captains bring the oranges?');
  await closeEverything(phone);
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
  visit(name, () => openRoute(phone, name as RouteName, params), sees),
);

test.each(Object.entries(modals))('the modal %s opens', (name, { props, sees }) =>
  visit(name, () => openModal(phone, name as keyof ModalProps, props), sees),
);

test('no modal is registered without declaring its props, which would keep it out of the table', () => {
  expect(Object.keys(modalRegistry(phone).modalList).filter(name => !(name in modals))).toEqual([]);
});

// A module runs only when it is first used, so one that fails at once would wait for whoever needs it.
test('every source file in the bundle loads', async () => {
  const ours = loadBundle().files.filter(file => file.startsWith('src/'));
  expect(ours).toContain('src/core/platform/keyValue/index.ts');
  for (const file of ours) phone.require(file);
  await phone.settle();
});
