import type { PlannerCheck, PlannerWatcher } from '@/core/network/answers/planner';
import { setByPerson } from '@/core/network/services/plannerFields';
import type { PlannerRepeatFields, PlannerSaveRequest } from '@/core/network/services/plannerRequests';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { CalendarEventType, VereriziRepeatTime } from '@/core/storage/tables/taskValues';
import { extractLinks } from '@/core/utils/linkPreview';
import { removeNullValue } from '@/core/utils/objects';
import { isEmpty } from '@/core/utils/values';
import { isRepeating } from './itemKind';
import { getRepeatEnd, handleRepeatRequest } from './repeatRules';

/** An item as the editor holds it. */
export interface PlannerForm extends Omit<
  PlannerSaveRequest,
  'check_list' | 'attachment_files' | 'images' | 'watchers' | 'links'
> {
  check_list?: readonly PlannerCheck[] | null;
  attachment_files?: readonly UploadFile[] | null;
  images?: readonly UploadFile[] | null;
  watchers?: readonly PlannerWatcher[] | null;
}

/** The subtasks without the rows that were left empty, or that hold only blanks. */
export const writtenChecks = (rows: PlannerForm['check_list']) => (rows ?? []).filter(({ title }) => title?.trim());

/** The request for a form, before its files are uploaded. The form stays as it is, so a retry sends the same. */
export function cleanSaveRequest(form: PlannerForm): PlannerSaveRequest {
  const request: PlannerSaveRequest = {
    ...form,
    ...(form.event_type === CalendarEventType.EVENT && { label: undefined, priority: undefined }),
    ...getRepeatEnd(form),
    repeat_interval: form.repeat_interval || 1,
    repeat_option: typeof form.repeat_option === 'string' ? form.repeat_option : undefined,
    check_list: writtenChecks(form.check_list),
    attachment_files: form.attachment_files ?? [],
    images: form.images ?? [],
    watchers: (form.watchers ?? []).flatMap(({ user }) => user?.id ?? []),
    links: extractLinks(form.title),
  };
  handleRepeatRequest(request);
  return removeNullValue(request);
}

/** How a series ends. A back-end may leave it to be told from the other fields. */
export function endTypeOf(rule: PlannerRepeatFields) {
  const { repeat_end_type: type } = rule;
  if (type && type !== 'NONE') return type;
  if (rule.is_repeat_forever) return VereriziRepeatTime.FOREVER;
  return rule.repeat_count ? VereriziRepeatTime.LIMIT : VereriziRepeatTime.REPEAT_UNTIL;
}

/** The form from which a stored item was made. A row has 0, "" or an empty list where the form had nothing. */
export function formOf(row: TaskModel): PlannerForm {
  const given = Object.entries(setByPerson(row)).filter(([, value]) => value !== 0 && !isEmpty(value));
  return {
    ...Object.fromEntries(given),
    // The editor's texts are always there, if only empty.
    title: row.title,
    name: row.name,
    content: row.content,
    ...getRepeatEnd({ ...row, repeat_end_type: endTypeOf(row) }),
    repeat_end_type: isRepeating(row) ? endTypeOf(row) : undefined,
    watchers: row.watchers_data.watchers,
  };
}

/** The forms from which unsent items were made. */
export const getRequestFromTaskModel = (rows: readonly TaskModel[]): PlannerForm[] =>
  rows.map(row => ({
    ...formOf(row),
    id: row.id,
    parent_id: row.parent_id,
    status: row.status.id ? row.status : undefined,
  }));
