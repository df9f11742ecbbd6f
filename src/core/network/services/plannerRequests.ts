import type { DateInput } from '@/core/utils/dates';
import type { PlannerActionTarget, PlannerCheck, PlannerItem, PlannerStatus, PlannerTimes } from '../answers/planner';
import type { UploadFile } from '../upload/vocabulary';
import type { PersonsField } from './plannerFields';

type SetByPerson = Pick<PlannerItem, PersonsField>;

export interface PlannerRepeatFields extends Omit<
  Pick<SetByPerson, Extract<PersonsField, `${string}repeat_${string}`>>,
  'repeat_until' | 'repeat_option'
> {
  repeat_until?: DateInput;
  /** A `RepeatOption`. A stored row without one has an empty record here. */
  repeat_option?: unknown;
}

/** What is posted to create or to update an item. Dates go out as ISO texts. */
export interface PlannerSaveRequest
  extends
    PlannerRepeatFields,
    Omit<
      SetByPerson,
      keyof PlannerRepeatFields | 'from_date' | 'to_date' | 'check_list' | 'attachment_files' | 'images'
    > {
  /** The id that an item made offline has on the device. */
  id?: string;
  event_id?: string;
  parent_id?: string | null;
  action_target?: PlannerActionTarget;
  from_date?: DateInput;
  to_date?: DateInput;
  status?: Partial<PlannerStatus>;
  check_list: PlannerCheck[];
  attachment_files: readonly UploadFile[];
  images: readonly UploadFile[];
  /** User ids. */
  watchers: string[];
  links: string[];
}

export interface PlannerTargetRequest {
  event_id: string;
  action_target: PlannerActionTarget;
}

export type PlannerTimesRequest = PlannerTimes & { event_id: string };

export interface PlannerRangeRequest {
  from_date: string;
  to_date: string;
  /** The mark of the range's last sync. */
  updated_at?: string;
}

export type PlannerStatusFields = Pick<PlannerStatus, 'name' | 'character' | 'color'>;

/** What a sign-in with Google gives: a code with which the server reads the calendar, and the account's address. */
export interface CalendarLinkRequest {
  auth_code: string;
  email: string;
}

/** The days are "YYYY-MM-DD". */
export interface WeatherRequest {
  latitude: number;
  longitude: number;
  start_date: string;
  end_date: string;
}
