import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { VereriziEventStatusType } from '@/core/storage/tables/tasks';

const TITLES = new Map<string, TextKey>([
  [VereriziEventStatusType.READY, 'title_task_status_ready'],
  [VereriziEventStatusType.DONE, 'title_task_status_done'],
  [VereriziEventStatusType.IN_PROGRESS, 'title_task_status_in_progress'],
  [VereriziEventStatusType.READY_FOR_TEST, 'title_task_status_ready_for_test'],
]);

/** A built-in status is translated; one that the person made has no type and keeps its name. */
export function getDefaultStatusByType(status: Partial<PlannerStatus> | null | undefined, t: Translate) {
  if (!status?.type) return status?.name ?? '';
  const key = TITLES.get(status.type);
  return key && t(key);
}
