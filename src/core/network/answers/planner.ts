import type { ServerTime } from './envelope';
import type { UploadedFile } from './files';
import type { UserRecord } from './profiles';

export interface PlannerStatus {
  id: string;
  name: string;
  /** Empty for a status that the person made. */
  type: 'READY' | 'IN_PROGRESS' | 'READY_FOR_TEST' | 'DONE' | '';
  color: string;
  character: string;
  position: number;
}

export interface PlannerPriority {
  id: string;
  level: 'S' | 'A' | 'B' | 'C' | 'D' | 'E';
  color: string;
  background_color: string;
}

export interface PlannerPrioritiesAnswer {
  event_priorities: PlannerPriority[];
  colors: string[];
}

export interface PlannerStatusesAnswer {
  statuses: PlannerStatus[];
}

export interface PlannerCheck {
  id: string;
  title: string;
  status: PlannerStatus | null;
}

export interface PlannerWatcher {
  id: string;
  user: UserRecord;
  status: 'PENDING' | 'ACCEPTED' | 'REFUSED';
}

export type PlannerActionTarget = 'EVENT_AND_CHILDREN' | 'ONLY_THIS_EVENT' | 'EVENT_AND_FUTURE';

/** A task or a dated event. */
export interface PlannerItem {
  id: string;
  parent_id: string;
  creator: UserRecord;
  event_type: 'TASK' | 'EVENT';
  title: string;
  name: string;
  content: string;
  from_date: ServerTime;
  to_date: ServerTime;
  have_start_date: boolean;
  overdue_days: number;
  priority: string | null;
  priority_level_id: string | null;
  label: string | null;
  check_list: PlannerCheck[];
  attachment_files: UploadedFile[];
  images: UploadedFile[];
  links_data: unknown[];
  repeat_type: string;
  status: PlannerStatus;
  statuses: PlannerStatus[];
  watchers_data: { total: number; total_pending: number; watchers: PlannerWatcher[] };
  can_edit: boolean;
  time_data: Record<string, unknown>;
  histories: unknown[];
  group_chat_id: string;
  created_at: ServerTime;
  updated_at: ServerTime;
  action_target?: PlannerActionTarget;
}

export interface PlannerDay {
  tasks?: string[];
  events?: string[];
  birthdays?: UserRecord[];
  holidays?: { holiday_name: string; is_public_holiday: boolean; country_code: string }[];
}

export interface PlannerRangeAnswer {
  list_by_date: Record<string, PlannerDay>;
  datas: PlannerItem[];
  deleted_event_ids: string[];
  updated_at: ServerTime;
}

export interface PlannerItemAnswer {
  event: PlannerItem;
}

export interface PlannerDeletionAnswer {
  deleted_event_id: string;
  action_target: PlannerActionTarget;
}
