import { createItem } from '../features/plannerEdits';
import { changeStatus } from '../features/plannerProgress';
import type { Backend, Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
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
  isDone?: boolean;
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
  { by: 'emma', kind: 'TASK', title: 'Paint the clubrooms', day: -9, days: 16, priority: 'S', checks: ['Sand the doors', 'Two coats of white', 'Green trim'] },
  { by: 'emma', kind: 'TASK', title: 'Water Mum’s tomatoes', day: -25, priority: 'E', repeat_type: 'EVERY_WEEK', repeat_count: 10 },
  { by: 'emma', kind: 'TASK', title: 'Order new nets', day: -14, priority: 'C', isDone: true },
  { by: 'emma', kind: 'EVENT', title: 'Dentist', day: -11, isDone: true },
  { by: 'emma', kind: 'TASK', title: 'Photos for the website', day: -6, days: 2, priority: 'D', isDone: true },
  { by: 'emma', kind: 'TASK', title: 'Team list for Saturday', day: 2, priority: 'A' },
  { by: 'emma', kind: 'TASK', title: 'Pump up the balls', day: 2, priority: 'D' },
  { by: 'emma', kind: 'EVENT', title: 'Pancakes with the team', day: 2 },
  { by: 'emma', kind: 'EVENT', title: 'Sofía’s parents visit', day: 17, days: 6, watchers: ['sofia'] },
  { by: 'emma', kind: 'TASK', title: 'Season report', day: 20, days: 5, priority: 'B', checks: ['Results', 'Budget', 'Thank the parents'] },
  { by: 'daniel', kind: 'EVENT', title: 'Bread tasting', day: 5, watchers: ['emma', 'omar'] },
  { by: 'jack', kind: 'TASK', title: 'New brake pads', day: 1, priority: 'B' },
  { by: 'jack', kind: 'EVENT', title: 'Ride along the Yarra', day: 6, watchers: ['omar'] },
  { by: 'jack', kind: 'EVENT', title: 'Late shifts', day: -9, days: 5 },
  { by: 'ruth', kind: 'TASK', title: 'Plant the beans', day: 2, days: 3, priority: 'D' },
  { by: 'ruth', kind: 'EVENT', title: 'Emma and Jack for lunch', day: 7, watchers: ['emma', 'jack'] },
  { by: 'minji', kind: 'TASK', title: '우유 주문하기', day: 0, priority: 'A', watchers: ['seojun'] },
  { by: 'minji', kind: 'EVENT', title: '단체 예약 12명', day: 1, watchers: ['seojun'] },
  { by: 'minji', kind: 'TASK', title: '월세 보내기', day: 4, priority: 'S', repeat_type: 'EVERY_MONTH', repeat_count: 12 },
  { by: 'minji', kind: 'TASK', title: '겨울 메뉴 준비', day: -8, days: 14, priority: 'S', checks: ['유자차', '단팥 라떼', '메뉴판'] },
  { by: 'minji', kind: 'TASK', title: '원두 입고 확인', day: -21, priority: 'C', repeat_type: 'EVERY_WEEK', repeat_count: 9 },
  { by: 'minji', kind: 'EVENT', title: '라떼 아트 수업', day: 8, watchers: ['seojun'] },
  { by: 'minji', kind: 'EVENT', title: '부산 여행', day: 13, days: 4 },
  { by: 'minji', kind: 'TASK', title: '기계 점검', day: -5, priority: 'B', isDone: true },
  { by: 'sunja', kind: 'EVENT', title: '병원 가는 날', day: 3, watchers: ['minji'] },
  { by: 'sunja', kind: 'TASK', title: '김치 담그기', day: 5, days: 2, priority: 'A' },
  { by: 'linh', kind: 'TASK', title: 'Gọi cho mẹ', day: 0, priority: 'C' },
  { by: 'linh', kind: 'TASK', title: 'Chuẩn bị tour Hội An', day: -4, days: 9, priority: 'A', watchers: ['tuan'] },
  { by: 'linh', kind: 'EVENT', title: 'Tour Hội An', day: 5, days: 3, watchers: ['tuan'] },
  { by: 'linh', kind: 'EVENT', title: 'Học tiếng Hàn', day: -20, repeat_type: 'EVERY_WEEK', repeat_count: 10 },
  { by: 'linh', kind: 'TASK', title: 'Nộp thuế', day: 9, priority: 'S' },
  { by: 'mai', kind: 'EVENT', title: 'Đón Bin ở trường', day: 1, watchers: ['linh'] },
  { by: 'mai', kind: 'TASK', title: 'Đi chợ', day: 4, priority: 'C' },
];

/** Friends with a birthday today or soon, so many days from now. */
const birthdays = { kenji: 0, seojun: 3, daniel: 4, tuan: 7 };

/** From midnight, wherever this computer stands, to a time that has the same date in UTC. */
const HALF_A_DAY = 12 * 60 * 60 * 1000;

function midnightIn(days: number): number {
  const date = new Date();
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime();
}

/** Goes the way that a device goes, so that an item has all that belongs to it. */
export function plantPlans(backend: Backend): void {
  for (const { by, kind, day, days = 1, watchers = [], checks = [], isDone, ...rest } of demoPlans) {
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
    const { id: event_id, statuses } = createItem(item, call);
    const done = statuses?.find(({ type }) => type === 'DONE');
    if (isDone && done) changeStatus({ event_id, status_id: done.id }, call);
  }
  // These invitations are no news to anybody.
  backend.db.run(`DELETE FROM notifications WHERE data ->> '$.type' = 'CALENDAR_EVENT_ADD_WATCHER'`);
  for (const [key, days] of Object.entries(birthdays)) {
    const { id, birthday } = personByKey(key);
    const day = serverTime(midnightIn(days) + HALF_A_DAY)
      .slice(4, 10)
      // Most years lack this one.
      .replace('-02-29', '-02-28');
    backend.db.update('people', { birthday: birthday.slice(0, 4) + day }, 'id = ?', id);
  }
}
