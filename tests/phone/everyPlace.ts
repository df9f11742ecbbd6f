// Whoever opens a screen or modal, on whatever phone, and without a connection too, it must neither fail nor lose a part
// of its layout. What they show is in `everyScreen`.
import { expect, test } from 'vitest';
import type { RouteName } from '@/core/navigation/routeParams';
import type * as Settings from '@/core/storage/settings';
import type { ModalProps } from '@/core/ui/modals/modalRegistry';
import { startServer } from '@server/start';
import { newDevice, oldDevice, type Device } from './android';
import { layoutFaults } from './layoutFaults';
import { modals } from './modals';
import { allowEverything, closeEverything, openModal, openRoute } from './opening';
import { Phone } from './phone';
import { routes } from './routes';
import { openChat, passWelcome, signIn } from './steps';

const places = [
  ...Object.entries(routes).map(([name, { params }]) => ({
    name,
    open: (phone: Phone) => openRoute(phone, name as RouteName, params),
  })),
  ...Object.entries(modals).map(([name, { props }]) => ({
    name,
    open: (phone: Phone) => openModal(phone, name as keyof ModalProps, props),
  })),
];

/** The app logs that a guest was asked to sign in. */
const REFUSAL = /^Logged warning: .*(Please log in|'status')/;
const isRefusal = (error: unknown) => {
  const [, ...faults] = String(error).split(/\n(?=\S)/);
  return faults.length > 0 && faults.every(fault => REFUSAL.test(fault));
};

interface Visitor {
  isMember: boolean;
  isOnline: boolean;
  device: Device;
  /** As the slider of the font size saves it. */
  fontScale?: number;
}

const visitors = {
  'a member on an older phone': { isMember: true, isOnline: true, device: oldDevice },
  'a member offline with the largest letters': { isMember: true, isOnline: false, device: oldDevice, fontScale: 8 },
  'a guest': { isMember: false, isOnline: true, device: newDevice },
  'a guest offline': { isMember: false, isOnline: false, device: newDevice },
} satisfies Record<string, Visitor>;

async function findFaults(who: keyof typeof visitors) {
  const { isMember, isOnline, device, fontScale = 1 }: Visitor = visitors[who];
  const server = await startServer({ quiet: true });
  const phone = new Phone(server.url, { hasServices: true, device });
  const faults: string[] = [];
  try {
    await passWelcome(phone);
    await phone.see('My Vemo');
    if (isMember) {
      await signIn(phone, 'emma');
      await openChat(phone, 'Daniel Okafor');
      await phone.see('Do captains bring the oranges?');
    }
    allowEverything(phone);
    phone.require<typeof Settings>('src/core/storage/settings.ts').saveFontScale(fontScale);
    phone.android.isOnline = isOnline;
    phone.restart();
    await phone.see('My Vemo');
    for (const { name, open } of places) {
      try {
        open(phone);
        await phone.waitAMoment();
        await phone.settle();
        faults.push(...layoutFaults(phone, `${who}, ${name}`).map(fault => `${name}: ${fault}`));
        await closeEverything(phone);
      } catch (error) {
        if (isMember || !isRefusal(error)) faults.push(`${name}: ${error}`);
        phone.restart();
        await phone.see('My Vemo');
      }
    }
  } finally {
    await phone.close().finally(() => server.close());
  }
  return faults;
}

/** Each visitor has a file of their own, because they run side by side and take minutes. */
export const visitEveryPlace = (who: keyof typeof visitors) =>
  test(`every screen and modal opens for ${who}`, async () => {
    expect(await findFaults(who)).toEqual([]);
  });
