/* The values that the table of tasks stores as well are in `core/storage/tables/taskValues.ts` and `tasks.ts`. */

/** The kinds that the editor offers. */
export const EventType = { TASK: 'TASK', EVENT: 'EVENT' } as const;
export type EventType = keyof typeof EventType;

export const DefaultEventStatus = { READY: 'READY', DONE: 'DONE' } as const;

/** In `action_target`: the whole series, one occurrence, or one occurrence and all later ones. */
export const VereriziRepeatActionTarget = {
  EVENT_AND_CHILDREN: 'EVENT_AND_CHILDREN',
  ONLY_THIS_EVENT: 'ONLY_THIS_EVENT',
  EVENT_AND_FUTURE: 'EVENT_AND_FUTURE',
} as const;
export type VereriziRepeatActionTarget = keyof typeof VereriziRepeatActionTarget;

/** Whether the editor opens as a form or read-only. */
export const VereriziTypeScreenMode = { MODE_INPUT: 'MODE_INPUT', MODE_VIEW: 'MODE_VIEW' } as const;
export type VereriziTypeScreenMode = keyof typeof VereriziTypeScreenMode;

/** When the alarm of a time slot rings. */
export const ReminderType = {
  TIME_OF_EVENT: 'TIME_OF_EVENT',
  BEFORE_15_MINS: 'BEFORE_15_MINS',
  BEFORE_30_MINS: 'BEFORE_30_MINS',
  BEFORE_1_HOUR: 'BEFORE_1_HOUR',
  BEFORE_2_HOURS: 'BEFORE_2_HOURS',
  BEFORE_3_HOURS: 'BEFORE_3_HOURS',
} as const;
export type ReminderType = keyof typeof ReminderType;
