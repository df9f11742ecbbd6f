import { addPerson, newSalt } from '../features/newPerson';
import { createPassword, sha256 } from '../kernel/accounts';
import type { Backend } from '../kernel/calls';
import { SUPPORT_FOLDER } from '../kernel/supportFolder';
import { demoPassword } from './demo';

const NAME = 'VemoChat Support';
const PHONE = '61491571266';
const PERIOD = 100 * 365 * 24 * 60 * 60 * 1000;

/** Those who answer for the app itself. Data of earlier versions lack them, so this runs at every start. */
export function plantSupportTeam({ db }: Pick<Backend, 'db'>): void {
  const isThere = db.one('SELECT 1 FROM folders WHERE id = ?', SUPPORT_FOLDER);
  if (isThere || db.one('SELECT 1 FROM people WHERE phone = ?', PHONE)) return;
  const salt = newSalt();
  const password = sha256(createPassword(demoPassword, salt));
  const person_id = addPerson(db, { name: NAME, phone: PHONE, country: 'au', target_language: 'en', salt, password });
  const now = Date.now();
  db.put('folders', { id: SUPPORT_FOLDER, name: NAME, created_at: now, expired_at: now + PERIOD });
  db.put('folder_members', { folder_id: SUPPORT_FOLDER, person_id, role: 'OWNER' });
}
