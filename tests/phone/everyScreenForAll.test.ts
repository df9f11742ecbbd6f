// Whoever opens a screen or modal, and without a connection too, it must not fail. What they show is in `everyScreen`.
import { expect, test } from 'vitest';
import type { RouteName } from '@/core/navigation/routeParams';
import type { ModalProps } from '@/core/ui/modals/modalRegistry';
import { startServer } from '@server/start';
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

/** In milliseconds: some 200 places, on a busy machine. */
const PATIENCE = 1_200_000;

/** The app logs that a guest was asked to sign in. */
const REFUSAL = /^Logged warning: .*(Please log in|'status')/;
const isRefusal = (error: unknown) => {
  const [, ...faults] = String(error).split(/\n(?=\S)/);
  return faults.length > 0 && faults.every(fault => REFUSAL.test(fault));
};

test.each([
  ['a member offline', { isMember: true, isOnline: false }],
  ['a guest', { isMember: false, isOnline: true }],
  ['a guest offline', { isMember: false, isOnline: false }],
])(
  'every screen and modal opens for %s',
  async (_, { isMember, isOnline }) => {
    const server = await startServer({ quiet: true });
    const phone = new Phone(server.url, { hasServices: true });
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
      phone.android.isOnline = isOnline;
      phone.restart();
      await phone.see('My Vemo');
      for (const { name, open } of places) {
        try {
          open(phone);
          await phone.waitAMoment();
          await phone.settle();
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
    expect(faults).toEqual([]);
  },
  PATIENCE,
);
