/*
 * Puts a set of functions on the page's global object, for code outside to call, and then
 * registers the gallery as the app's root component. Callers wait until the global exists and run
 * its functions through page.evaluate, so arguments and results have to survive the trip between
 * the two processes. The functions that store data and those that time work share the same page.
 */
import { registerRootComponent } from 'expo';
import { DevGallery } from '@/app/devGallery/DevGallery';
import { openDatabase } from '@/core/platform/database';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { driverCases } from '@tests/helpers/database/driverCases';
import '@/core/storage/tables/schema';
import { inBatches, messageRecords } from './databaseMessages';
import { databasePage } from './databasePage';
import { timeHostileTexts } from './hostileTexts';
import { timeMessageSearch } from './messageSearch';
import { showLongMenu, timeMergingOrders } from './orderingPage';
import { timePlainMarkers } from './plainMarkers';
import { readUploadJob, storeUploadJob } from './uploadJob';
import { timeWriteToScreen } from './writeToScreen';

function check(holds: boolean, what: string) {
  if (!holds) throw new Error(what);
}

/** What journeys and benchmarks call on this page. */
const workshop = {
  ...databasePage(openDatabase),
  timeWriteToScreen,
  timeHostileTexts,
  timePlainMarkers,
  timeMessageSearch,
  showLongMenu,
  timeMergingOrders,
  storeUploadJob,
  readUploadJob,

  /** The cases that every database driver must pass, and how those failed that did. */
  async testDriver() {
    const results: { name: string; failure?: string }[] = [];
    for (const [name, run] of Object.entries(driverCases)) {
      // A rejected case becomes its error as text and a passed one becomes undefined, so a failure
      // doesn't keep later cases from running. They go one after another because all use the same
      // database name.
      const failure = await run({ openDriver: openDatabase, name: 'cases', check }).then(() => undefined, String);
      results.push({ name, failure });
    }
    return results;
  },

  /** Puts chats of years into the app's own database. */
  async storeMessages(count: number, groups: number) {
    // The count should be a multiple of the groups, or the ids of the latest messages become
    // fractions: 65,000 over 500 gives 130.
    const rooms = Array.from({ length: groups }, (_, i) => ({
      id: `group-${i}`,
      group_type: 'NORMAL',
      display_name: `Group ${i}`,
      is_hidden: false,
      is_staff: false,
      pinned: -1,
      date_sort: '2020-01-01 00:00:00',
      current_message_id: count / groups,
      latest_seen: count / groups,
    }));
    await database.write(upsert(groupSchema, rooms));
    for (const batch of inBatches(messageRecords(count, groups), 500)) {
      await database.write(upsert(messageSchema, batch));
    }
  },
};

/**
 * Benchmarks import only this type, which leaves nothing of this module to load in Node.
 */
export type Workshop = typeof workshop;

Object.assign(globalThis, { workshop });

registerRootComponent(DevGallery);
