import { code, id, label, list, openRecord, record, text, time, tryDecode, type Decoded } from '@/core/network/shapes';

/* What the room reads of a group's `data`, whose form depends on the kind of group. */

type Group = { data?: Record<string, unknown> | null } | null | undefined;

const PlannerItem = record(
  {},
  { id, name: label, title: label, content: text, event_type: code, priority: code, from_date: time, to_date: time },
);
export type PlannerItem = Decoded<typeof PlannerItem>;

/** The map post that a customer asks about. */
const AskedPost = record(
  { id },
  {
    content: text,
    files: list(record({}, { file_data: record({}, { url: text }) })),
    stickers: list(record({ sticker_key: code })),
  },
);
export type AskedPost = Decoded<typeof AskedPost>;

const Folder = openRecord({}, { status: code });

export const getPlannerItem = (group: Group) => tryDecode(PlannerItem, group?.data?.calendar_event);
export const getAskedPost = (group: Group) => tryDecode(AskedPost, group?.data?.post);
export const getFolderStatus = (group: Group) => tryDecode(Folder, group?.data?.group_folder)?.status;
