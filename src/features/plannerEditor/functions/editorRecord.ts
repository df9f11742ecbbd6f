import type { PlannerCheck, PlannerItem, PlannerWatcher } from '@/core/network/answers/planner';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { isMe } from '@/core/storage/signInKeys';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { CalendarEventType, EventPriority, EventRepeatType } from '@/core/storage/tables/taskValues';
import { getEndOfDay, getStartOfDay, type DateInput } from '@/core/utils/dates';
import { FileType } from '@/core/utils/files/fileType';
import { getFileKind } from '@/core/utils/files/kinds';
import { convertFileModelToFileSelected } from '@/core/utils/objects';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import type { EventType } from '@/features/planner/constants/plannerTypes';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { isTaskType } from '@/features/planner/functions/itemKind';
import { formOf, type PlannerForm } from '@/features/planner/functions/saveRequest';
import { withEmptyEnd } from './checkRows';
import { ruleForStart } from './repeatSettings';

/** What the editor's form holds. */
export interface EditorRecord extends PlannerForm {
  check_list: readonly PlannerCheck[];
  watchers: readonly PlannerWatcher[];
  attachment_files: readonly FileSelectedModel[];
  images: readonly FileSelectedModel[];
}

/** What a new item starts with. */
export interface NewItem {
  eventType?: EventType;
  fromDate?: DateInput;
  /** The long text. */
  content?: string | null;
  name?: string | null;
  files?: readonly UploadFile[] | null;
}

/** Tells what is begun from a message from what is begun empty, which is "". Its day and type can be changed. */
export const startOf = ({ content, name, files }: NewItem) =>
  content || [name, ...(files ?? []).map(file => file.name || file.url)].filter(Boolean).join('\n');

/** The first priority of a task. Its colour is that of the built-in level. */
export const FIRST_PRIORITY = { priority: EventPriority.A, label: '#FEE7CC' };

/** A file that is only on the device has its own address already. */
const toSelection = (file: UploadFile) =>
  (file.url ? convertFileModelToFileSelected([file])[0] : file) as FileSelectedModel;
const selectionsOf = (files: readonly UploadFile[] | null | undefined) => (files ?? []).map(toSelection);

const isFile = (file: UploadFile) => getFileKind(file) === FileType.FILE;

const newRecord = ({ eventType, fromDate, content, name, files }: NewItem): EditorRecord => ({
  ...FIRST_PRIORITY,
  event_type: eventType ?? CalendarEventType.TASK,
  name: name ?? '',
  title: content ?? '',
  content: '',
  check_list: withEmptyEnd([]),
  from_date: getStartOfDay(fromDate || undefined),
  to_date: getEndOfDay(fromDate || undefined),
  watchers: [],
  attachment_files: selectionsOf(files?.filter(isFile)),
  images: selectionsOf(files?.filter(file => !isFile(file))),
  repeat_type: EventRepeatType.CANNOT_REPEAT,
  is_repeat_forever: true,
  repeat_interval: 1,
});

const storedRecord = (row: TaskModel): EditorRecord => ({
  ...formOf(row),
  event_id: row.id,
  check_list: withEmptyEnd(row.check_list),
  from_date: row.have_start_date ? row.from_date : '',
  watchers: row.watchers_data.watchers ?? [],
  attachment_files: selectionsOf(row.attachment_files),
  images: selectionsOf(row.images),
  repeat_type: row.repeat_type || EventRepeatType.CANNOT_REPEAT,
});

/** The form for a stored item, or for a new one. */
export const getEventTaskModelRequest = (row: TaskModel | undefined, start: NewItem = {}): EditorRecord =>
  row ? storedRecord(row) : newRecord(start);

/** An event has no priority, so one that becomes a task gets the first. */
export function withType(form: EditorRecord, event_type: string): EditorRecord {
  const lacksPriority = isTaskType(event_type) && !form.priority;
  return { ...form, event_type, ...(lacksPriority && { ...FIRST_PRIORITY, priority_level_id: undefined }) };
}

/** An item covers whole days. */
export function withDays(form: EditorRecord, from: DateInput, to: DateInput): EditorRecord {
  const from_date = getStartOfDay(from);
  return { ...form, ...ruleForStart(onOwnDays(form), from_date), from_date, to_date: getEndOfDay(to) };
}

const lendOr = <T>(lent: readonly NoInfer<T>[], own: readonly T[]) => (lent.length > 0 ? lent : own);

/**
 * Copies what an earlier item can lend to this one; what it lacks stays. Its subtasks and invitations are new ones here.
 */
export function withSuggestion(form: EditorRecord, item: PlannerItem | TaskModel): EditorRecord {
  const { priority, priority_level_id, label } = item;
  const watchers = (item.watchers_data?.watchers ?? []).filter(({ user }) => !isMe(user?.id));
  return {
    ...form,
    ...(priority && { priority, priority_level_id, label }),
    title: item.title,
    watchers: lendOr(
      watchers.map(({ id, user }) => ({ id, user })),
      form.watchers,
    ),
    check_list: item.check_list?.length
      ? withEmptyEnd(item.check_list.map(({ title }) => ({ title })))
      : form.check_list,
    images: lendOr(selectionsOf(item.images), form.images),
    attachment_files: lendOr(selectionsOf(item.attachment_files), form.attachment_files),
  };
}
