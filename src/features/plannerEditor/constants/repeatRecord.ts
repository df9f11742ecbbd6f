import type { PlannerRepeatFields } from '@/core/network/services/plannerRequests';
import type { DateInput } from '@/core/utils/dates';

/** What the repeat settings hand back to the editor. */
export interface RepeatRecord {
  repeat: { id: string; title: string };
  /** Empty if the field is. */
  repeatCount: number | '';
  /** "FOREVER", "COUNT" or "UNTIL". */
  timeSelect: string;
  repeatUtil?: DateInput;
  repeatInterval?: number;
  repeatWeekDay?: number[];
  repeatSetPos?: number;
  repeatOption?: string;
  repeatMonthday?: number[];
  repeatMonth?: number[];
}

/** The editor's current values. */
export type RepeatSettingData = PlannerRepeatFields & { from_date?: DateInput };
