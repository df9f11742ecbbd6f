import { addGroup, addMember } from '../features/chats';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const HOUR = 60 * 60 * 1000;
const DAY = 24 * HOUR;

const bakersHours = {
  has_check_working_time: true,
  working_times: [
    { start_time: '05:00', end_time: '13:00', days_of_week: [0, 1, 2, 3, 4, 5, 6], tz: 10, country_code: 'AU' },
  ],
};

const folders = [
  { id: 'folder-bakery', name: 'Bakery', status: 'ACTIVE', endsIn: 20 * HOUR, settings: bakersHours },
  { id: 'folder-easter', name: 'Easter orders', status: 'EXPIRED', endsIn: -10 * DAY, settings: {} },
  { id: 'folder-catering', name: 'Catering', status: 'PENDING', endsIn: 30 * DAY, settings: {} },
];

/** Daniel's bakery: a customer-service folder in each state, and a group with a working time. */
export function plantBakery(backend: Backend): void {
  const [daniel, jack] = [personByKey('daniel').id, personByKey('jack').id];
  const begun = Date.now() - 45 * DAY;
  folders.forEach(({ endsIn, settings, ...folder }, index) => {
    const period = { created_at: begun + index * DAY, expired_at: Date.now() + endsIn };
    backend.db.put('folders', { ...folder, ...period, settings: asJson(settings) });
    backend.db.put('folder_members', { folder_id: folder.id, person_id: daniel, role: 'OWNER' });
  });

  const shift = addGroup(backend, {
    group_type: 'NORMAL',
    name: 'Early shift',
    settings: asJson(bakersHours),
    created_at: begun,
  });
  addMember(backend, shift, daniel, { role: 'OWNER' });
  addMember(backend, shift, jack);
  backend.db.update('members', { joined_at: begun }, 'group_id = ?', shift);
}
