import { act } from 'react';
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { codecOf } from '@/core/storage/database/tableCodec';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { createOrUpdateCalendarTasks } from '@/features/planner/data/plannerTasks';
import { mountHook } from '@tests/helpers/mount';
import { useEditorForm } from './useEditorForm';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));

const row = (title: string): TaskModel => ({ ...codecOf(eventsSchema).blank.row, id: 'walk', title });

test('edits outlast changes from elsewhere, and end with the person’s own step', async () => {
  const { current, update, unmount } = await mountHook(useEditorForm, row('Walk'), {});
  await act(async () => current().change({ title: 'Walk to' }));
  await update(row('Run'), {});
  expect(current().form.title).toBe('Walk to');

  await createOrUpdateCalendarTasks([{ id: 'walk', title: 'Run' }]);
  await act(() => current().startOver());
  expect(current().form.title).toBe('Run');
  await unmount();
});
