import { act } from 'react';
import { expect, test } from 'vitest';
import { noteUploads } from '@/core/network/upload/uploadedAs';
import '@/core/storage/tables/schema';
import { codecOf } from '@/core/storage/database/tableCodec';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { createOrUpdateCalendarTasks } from '@/features/planner/data/plannerTasks';
import { mountHook } from '@tests/helpers/mount';
import { useEditorForm } from './useEditorForm';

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

test('a subtask and a photo that were saved without an answer are there once when the item brings them', async () => {
  const photo = { uri: 'file:///tent.jpg', name: 'tent.jpg' };
  noteUploads([photo], [{ url: 'tent-4711.jpg' }]);
  const { current, update, unmount } = await mountHook(useEditorForm, row('Camping'), {});
  await act(async () => current().change({ check_list: [{ title: 'Borrow a tent' }], images: [photo] }));
  await act(async () => current().noteSending());
  await act(async () => current().change({ content: 'By the river' }));
  const saved = { check_list: [{ id: 'c1', title: 'Borrow a tent' }], images: [{ id: 7, url: 'tent-4711.jpg' }] };
  await update({ ...row('Camping'), ...saved }, {});
  const { check_list, images, content } = current().form;
  expect(check_list.map(({ title }) => title).filter(Boolean)).toEqual(['Borrow a tent']);
  expect(images).toMatchObject([{ id: 7 }]);
  expect(content).toBe('By the river');
  await unmount();
});

test('a subtask that was saved without an answer before the app ended is there once', async () => {
  const open = (stored: TaskModel) => mountHook(useEditorForm, stored, {}, 'camping');
  const { current: gone } = await open(row('Camping'));
  await act(async () => gone().change({ check_list: [{ title: 'Borrow a tent' }] }));
  await act(async () => gone().noteSending());

  const { current, unmount } = await open({ ...row('Camping'), check_list: [{ id: 'c1', title: 'Borrow a tent' }] });
  expect(current().form.check_list.filter(({ title }) => title)).toMatchObject([{ id: 'c1' }]);
  await unmount();
});

test.each([
  ['a stored item', row('Walk'), row('Run')],
  ['an item that is read from the device later', undefined, row('Run')],
  ['a new item', undefined, undefined],
])('what was typed into %s when the page went away is there again', async (name, before, after) => {
  const open = (stored?: TaskModel) => mountHook(useEditorForm, stored, {}, name);
  const { current: gone } = await open(before);
  await act(async () => gone().change({ content: 'By the river', from_date: new Date(2090, 2, 1) }));

  const { current, update, unmount } = await open(before);
  if (after) await update(after, {}, name);
  const title = after?.title ?? before?.title ?? '';
  expect(current()).toMatchObject({ form: { title, content: 'By the river' }, isEdited: true });
  expect(new Date(String(current().form.from_date))).toEqual(new Date(2090, 2, 1));
  await unmount();
});
