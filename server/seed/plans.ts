import { createItem } from '../features/plannerEdits';
import type { Backend, Call } from '../kernel/calls';
import { personByKey } from './people';

interface Plan {
  by: string;
  kind: 'TASK' | 'EVENT';
  title: string;
  /** Days from today. */
  day: number;
  days?: number;
  priority?: string;
  checks?: string[];
  watchers?: string[];
  repeat_type?: string;
  repeat_count?: number;
}

// prettier-ignore
const demoPlans: Plan[] = [
  { by: 'emma', kind: 'TASK', title: 'Wash the green shirts', day: 0, priority: 'A', checks: ['Find the socks', 'Dry flat'] },
  { by: 'emma', kind: 'EVENT', title: 'Away match in Northcote', day: 2, watchers: ['daniel', 'sofia', 'kenji', 'omar'] },
  { by: 'emma', kind: 'TASK', title: 'Book the physio', day: -2, priority: 'B' },
  { by: 'emma', kind: 'EVENT', title: 'Call with Minji and Linh', day: 3, watchers: ['minji', 'linh'] },
  { by: 'emma', kind: 'TASK', title: 'Pay the club’s insurance', day: 6, priority: 'S' },
  { by: 'emma', kind: 'EVENT', title: 'Training', day: 10, watchers: ['sofia', 'kenji'], repeat_type: 'EVERY_WEEK', repeat_count: 12 },
  { by: 'emma', kind: 'EVENT', title: 'Camping at the Prom', day: 12, days: 3 },
  { by: 'minji', kind: 'TASK', title: '우유 주문하기', day: 0, priority: 'A', watchers: ['seojun'] },
  { by: 'minji', kind: 'EVENT', title: '단체 예약 12명', day: 1, watchers: ['seojun'] },
  { by: 'minji', kind: 'TASK', title: '월세 보내기', day: 4, priority: 'S', repeat_type: 'EVERY_MONTH', repeat_count: 12 },
  { by: 'linh', kind: 'TASK', title: 'Gọi cho mẹ', day: 0, priority: 'C' },
];

function midnightIn(days: number): number {
  const date = new Date();
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime();
}

/** Goes the way that a device goes, so that an item has all that belongs to it. */
export function plantPlans(backend: Backend): void {
  for (const { by, kind, day, days = 1, watchers = [], checks = [], ...rest } of demoPlans) {
    const call: Call = {
      ...backend,
      me: personByKey(by).id,
      caller: undefined,
      path: 'calendar/event/create',
      language: 'en',
      timeZone: -new Date().getTimezoneOffset() / 60,
      appVersion: 1,
      token: '',
    };
    const item = {
      ...rest,
      event_type: kind,
      from_date: midnightIn(day),
      to_date: midnightIn(day + days) - 1,
      check_list: checks.map(title => ({ title })),
      watchers: watchers.map(key => personByKey(key).id),
    };
    createItem(item, call);
  }
}
