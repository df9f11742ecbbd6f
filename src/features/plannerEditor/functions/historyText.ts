import type { MarkupText } from '@/core/i18n/format';
import type { Translate } from '@/core/i18n/i18n';
import { HistoryEventStatus } from '@/core/storage/tables/tasks';
import { getHistoryTextKey } from '@/core/storage/tables/taskValues';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { getTaskOrEventTitleByType } from '@/core/utils/taskTitle';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';

interface Status {
  name?: string | null;
}

export interface HistoryEntry {
  id?: string;
  created_at?: string | null;
  actor?: NamedUser | null;
  data?: { type?: string | null; from_event_type?: string | null; to_event_type?: string | null } | null;
  from_status?: Status | null;
  to_status?: Status | null;
  check_list_item?: { title?: string | null } | null;
}

const bold = (text: string | null | undefined) => makeTextHighlight(plainText(text));

/** What one entry of an item's history says. */
export function historyText(entry: HistoryEntry, eventType: string, t: Translate): MarkupText {
  const { data, check_list_item: check } = entry;
  const type = data?.type ?? '';
  const kind = (kindOf: string | null | undefined) => getTaskOrEventTitleByType(kindOf, t);
  const actor = bold(getUserDisplayName(entry.actor));
  const text = t(getHistoryTextKey(type));
  switch (type) {
    case HistoryEventStatus.CREATE_EVENT:
    case HistoryEventStatus.REOPEN:
      return text.format(actor, kind(eventType));
    case HistoryEventStatus.UPDATE_EVENT_TYPE:
      return text.format(actor, bold(kind(data?.from_event_type)), bold(kind(data?.to_event_type)));
    case HistoryEventStatus.DELETE_EVENT:
      return text.format(actor, bold(check?.title));
    case HistoryEventStatus.UPDATE_EVENT_DATETIME:
      return text.format(actor);
    default:
      return text.format(actor, bold(entry.from_status?.name), bold(entry.to_status?.name));
  }
}
