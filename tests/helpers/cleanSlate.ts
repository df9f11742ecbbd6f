import { afterAll } from 'vitest';
import '@/core/storage/tables/schema';
import { clearFetchedData } from '@/core/storage/clearData';
import { unmountAll } from './mount';
import { endStandIns } from './standIns';

/** For files that share their modules: each leaves the app as it found it, with nothing drawn, stored or replaced. */
afterAll(async () => {
  endStandIns();
  await unmountAll();
  // What was announced to screen readers stands there for a second.
  for (const place of document.body.children) place.replaceChildren();
  localStorage.clear();
  await clearFetchedData();
});
