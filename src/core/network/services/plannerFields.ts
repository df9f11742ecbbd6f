import type { TaskModel } from '@/core/storage/tables/tasks';
import type { PlannerItem } from '../answers/planner';

/**
 * Every field of a planner item, with who sets it. If the type check leads you here, an answer or the table `tasks` has got
 * a field that lacks its row.
 *
 * What the person sets is posted, and kept in the row of an item that is made offline until then. The app's forms and the
 * local back-end take these fields from here.
 */
export const plannerFields = {
  event_type: 'person',
  title: 'person',
  name: 'person',
  content: 'person',
  from_date: 'person',
  to_date: 'person',
  priority: 'person',
  priority_level_id: 'person',
  label: 'person',
  check_list: 'person',
  attachment_files: 'person',
  images: 'person',
  repeat_type: 'person',
  repeat_interval: 'person',
  repeat_end_type: 'person',
  repeat_count: 'person',
  repeat_until: 'person',
  is_repeat_forever: 'person',
  repeat_option: 'person',
  repeat_setpos: 'person',
  repeat_weekday: 'person',
  repeat_monthday: 'person',
  repeat_month: 'person',

  // The server makes these two from a request's `watchers` and `links`.
  watchers_data: 'server',
  links_data: 'server',
  parent_id: 'server',
  children: 'server',
  creator: 'server',
  can_edit: 'server',
  status: 'server',
  statuses: 'server',
  time_data: 'server',
  overdue_days: 'server',
  histories: 'server',
  group_chat_id: 'server',
  have_start_date: 'server',
  created_at: 'server',
  updated_at: 'server',
  // Nothing reads these yet.
  is_all_day: 'server',
  tz: 'server',
  tz_name: 'server',
  latitude: 'server',
  longitude: 'server',
  reminder_type: 'server',
  reminder_at: 'server',

  // How far an answer reaches. They aren't stored.
  action_target: 'server',
  related: 'server',

  is_offline_status: 'device',
} as const satisfies {
  // What has no column would be lost with an item that is made offline.
  [Name in Exclude<keyof PlannerItem | keyof TaskModel, 'id'>]: Name extends keyof TaskModel
    ? 'person' | 'server' | 'device'
    : 'server';
};

type Fields = typeof plannerFields;

/** What the person sets. */
export type PersonsField = { [Name in keyof Fields]: Fields[Name] extends 'person' ? Name : never }[keyof Fields];

const personsFields = Object.entries(plannerFields).flatMap(([name, by]) =>
  by === 'person' ? (name as PersonsField) : [],
);

/** What the person has set of an item. */
export const setByPerson = <Item extends { [Name in PersonsField]?: unknown }>(item: Item) =>
  Object.fromEntries(personsFields.map(name => [name, item[name]])) as Pick<Item, PersonsField>;
