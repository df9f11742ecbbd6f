import { beforeEach, expect, test, vi } from 'vitest';
import { sendFailTaskEventVererizi, type OfflinePlanner } from './resend';

let log: string[];
beforeEach(() => {
  log = [];
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

test('a planner item is made once, though its row could not be deleted, and one that fails stays', async () => {
  let canDelete = false;
  let rows = ['t1', 'fails', 't2'];
  const planner: OfflinePlanner<{ title: string; images: string[] }> = {
    findAllTasksParentOfflineInDb: async () => rows.map(id => ({ id })),
    findAllTasksAndChildOfflineInDb: async id => [{ id }, { id: `${id} child` }, { id: null }],
    getRequestFromTaskModel: items => items.map(({ id }) => ({ title: id, images: [id] })),
    requestCreateOrUpdateEvent: async (request, _, images, isUpdate, showsLoading) => {
      log.push(`create ${request.title}`);
      expect([images, isUpdate, showsLoading]).toEqual([[request.title], false, false]);
      return request.title !== 'fails';
    },
    async deleteCalendarTasks(ids) {
      log.push(`delete ${ids}`);
      if (canDelete) rows = rows.filter(id => !ids.includes(id));
      return canDelete;
    },
  };
  await sendFailTaskEventVererizi(planner);
  expect(log).toEqual(['create t1', 'delete t1,t1 child', 'create fails', 'create t2', 'delete t2,t2 child']);

  log = [];
  canDelete = true;
  await sendFailTaskEventVererizi(planner);
  expect(log).toEqual(['delete t1,t1 child', 'create fails', 'delete t2,t2 child']);
  expect(rows).toEqual(['fails']);
});
