/** What Android's windows and the end of a process do to the app. */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type * as Feedback from '@/core/utils/feedback';
import { startServer, type RunningServer } from '@server/start';
import { allowEverything } from './opening';
import { Phone } from './phone';
import { openChat, passWelcome, signIn } from './steps';

let server: RunningServer;
let phone: Phone;

beforeEach(async () => {
  server = await startServer({ quiet: true });
  phone = new Phone(server.url);
  await passWelcome(phone);
  await signIn(phone, 'emma');
});
afterEach(async () => {
  // The spy on `fetch` goes before the phone and the server close, so that a test which used
  // `holdUploads` leaves the real function to the steps below and to the next test.
  vi.restoreAllMocks();
  await phone.close();
  await server.close();
});

/** Holds the answers to uploads back until the returned function is called. */
function holdUploads() {
  // Taken before the spy replaces it; the mock would otherwise call itself without end.
  const { fetch } = globalThis;
  let release = () => {};
  const released = new Promise<void>(resolve => (release = resolve));
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const answer = await fetch(...request);
    // The request has gone out and been answered by now. Only the answer waits, so the app goes on
    // showing the upload as running until `release` is called.
    if (String(request[0]).endsWith('/upload')) await released;
    return answer;
  });
  return release;
}

test('while a shared photo uploads, its sheet can’t send it again, and an error shows above the sheet', async () => {
  phone.share({ name: 'beach.jpg', type: 'image/jpeg', content: 'Waves' });
  await phone.press('Daniel Okafor');
  await phone.press('Jack Clarke');
  phone.require<typeof Feedback>('src/core/utils/feedback.ts').showError('Low on storage');
  await phone.see('Low on storage');

  const release = holdUploads();
  await phone.press('Send');
  await phone.see('Loading');
  await phone.back();
  expect(phone.shows('Send')).toBe(false);
  release();
  await phone.see('Shared successfully');
  // Two people were chosen, so one sending makes two messages. A second sending would make more.
  expect(server.backend.db.all(`SELECT id FROM messages WHERE content LIKE '%beach.jpg%'`)).toHaveLength(2);
});

test('a photo is in the picker although Android has ended the app while the camera was open', async () => {
  allowEverything(phone);
  await openChat(phone, 'Daniel Okafor');
  await phone.press('Gallery');
  await phone.press('Camera');
  const camera = await phone.until('for the camera', () => phone.android.dialogs[0]);
  // `camera` was fetched before the restart and outlives it, so the picture is taken when the app
  // that asked for it is gone.
  phone.restart();
  camera.buttons.Shoot!();
  await openChat(phone, 'Daniel Okafor');
  await phone.press('Gallery');
  await phone.see('shot.jpg');
});
