/*
 * Builds the planner steps: making items, changing or answering them, and handling statuses and
 * settings. New items are recorded in the world under a numbered name, and plan retries them
 * itself because it must choose between the request and saving offline.
 */
import { eq } from 'drizzle-orm';
import { addDays } from '@/core/utils/dates';
import { getRequestFromTaskModel } from '@/features/planner/functions/saveRequest';
import { daily, onDays, taskForm } from '@tests/helpers/planner';
import { RANGE } from './constants';
import type { Steps, World } from './world';

export const plannerSteps = (world: World): Steps => ({
  plan: [
    5,
    async device => {
      const { app, ends } = device;
      const thing = world.note(device, 'item');
      const { database, profileSchema } = app;
      const friend = world.pick(await database.query(profileSchema, eq(profileSchema.type, 'FRIEND')).fetch());
      // The offset runs from 4 days back to 9 ahead, as below(14) gives 0 to 13. A failed chance
      // spreads false, which adds no field.
      const form = taskForm(thing.name, addDays(undefined, world.random.below(14) - 4).toDate(), {
        name: thing.name,
        event_type: world.pick(['TASK', 'EVENT'])!,
        watchers: friend && world.chance(0.5) ? [{ user: { id: friend.id } }] : [],
        ...(world.chance(0.3) && daily(4)),
        ...(world.chance(0.3) && { reminder_type: 'BEFORE_15_MINUTES' }),
      });
      // Stops after four tries, on success, or once ends has changed, because app was taken before
      // the restart. The flag is read anew for each try, so a later one may save offline, which
      // counts as done at once.
      for (let tries = 0; tries < 4 && !thing.isDone && ends === device.ends; tries += 1) {
        thing.isDone = app.globalVariable.isInternetReachable
          ? await app.requestCreateOrUpdateEvent(form, [], [], false)
          : await app.saveItemOffline(form, { id: device.uid }).then(() => true);
      }
    },
  ],
  changeItem: [
    5,
    async device => {
      const row = await world.item(device, false);
      const { app } = device;
      if (!row) return;
      // Without edit rights, 0 to 2 accept, 3 refuses and 4 does nothing. With them, 0 deletes, 1
      // sets a status and 2 to 4 edit.
      const what = world.random.below(5);
      if (!row.can_edit) {
        if (what < 3)
          await app.changeItem(row.id, id => app.vereriziApi.eventWatcherAction({ event_id: id, action: 'ACCEPT' }));
        else if (what === 3)
          await app.vereriziApi.eventWatcherAction({ event_id: row.id, action: 'REFUSE' }).catch(() => {});
      } else if (what === 0) await app.deleteEventTask({ event_id: row.id, action_target: world.scope() });
      else if (what === 1) await app.changeEventStatus(row.id, world.pick(row.statuses)?.id);
      else {
        // Moves the item by -3 to 3 days from its own date, or leaves the days of the request as
        // they are.
        const days = world.chance(0.5) ? onDays(addDays(row.from_date, world.random.below(7) - 3).toDate()) : {};
        const title = world.newName('title');
        // The row's own request comes first, so that the title, days and scope after it win.
        const form = { ...getRequestFromTaskModel([row])[0], title, ...days, action_target: world.scope() };
        await app.requestCreateOrUpdateEvent(form, [], [], true, true, row);
      }
    },
  ],
  lookAtPlanner: [2, device => device.app.fetchEventListByDate(RANGE)],
  plannerStatus: [
    1,
    async device => {
      const { app } = device;
      // Names from newName contain an x, which is how this finds statuses made by the steps. When
      // none is left, a new one is made.
      const status = world.pick(app.getVereriziStore().statuses.filter(({ name }) => name?.includes('x')));
      if (status && world.chance(0.3))
        device.confirm(() => app.confirmDeleteStatus(String(status.id), ((key: string) => key) as never));
      else if (status) await app.updateEventStatus({ ...status, name: world.newName('status') });
      else
        await world.make(device, 'status', name =>
          app.createEventStatus({ name, color: '#ff0000', character: 'A' } as never),
        );
    },
  ],
  plannerSetting: [1, device => device.app.requestSettings({ is_show_holidays: world.chance(0.5) }).catch(() => {})],
});
