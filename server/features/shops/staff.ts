import type { BusinessMemberModel, MembersAnswer, RemovedMembersAnswer } from '@/core/network/answers/shopPeople';
import { BusinessStatus } from '@/features/shops/business/constants/businessStatus';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, type Backend, type Call, type Routes } from '../../kernel/calls';
import type { Database } from '../../kernel/database';
import { flag, ids, isRecord, number, page, text, type Body } from '../../kernel/reading';
import { badRequest, forbidden } from '../../kernel/refusal';
import { peopleById, relationsOf, requirePerson, shownFields, userRecord } from '../people';
import { checkMayReach } from '../reach';
import { requireStaff, roleIn } from './store';

interface StaffRow {
  shop_id: string;
  person_id: string;
  role: RoleType;
  is_working: number;
}

const staffRows = (db: Database, shopId: string) =>
  db.all<StaffRow>('SELECT * FROM shop_staff WHERE shop_id = ? ORDER BY role, rowid', shopId);

function memberRecords({ db, me }: Call, rows: StaffRow[]): BusinessMemberModel[] {
  const ids = rows.map(({ person_id }) => person_id);
  const [people, relations] = [peopleById(db, ids), relationsOf(db, me, ids)];
  return rows.flatMap(({ person_id, role, is_working }) => {
    const person = people.get(person_id);
    if (!person) return [];
    // Anybody can put somebody on the staff of a shop of theirs.
    const { phone } = shownFields(person, relations.get(person_id)?.type === 'FRIEND', person_id === me);
    const user = { ...userRecord(person), phone };
    return [{ member_id: person_id, role, is_working: is_working === 1, user }];
  });
}

/** Nobody gives a role that isn't below their own. */
function readRole(value: unknown, mine: RoleType): RoleType {
  const role = value === undefined || value === null ? RoleType.STAFF : number(value);
  if (role !== RoleType.ADMIN && role !== RoleType.STAFF) throw badRequest();
  if (role <= mine) throw forbidden();
  return role;
}

/** An entry is the id of a person, or a record with the role that they get. */
function readNewMember(entry: unknown, mine: RoleType): { id: string; role: RoleType } {
  if (!isRecord(entry)) return { id: text(entry), role: readRole(undefined, mine) };
  return {
    id: text(entry.member_id ?? entry.uid ?? entry.id),
    role: readRole(entry.role ?? entry.business_role_id, mine),
  };
}

function add(body: Body, call: Call): BusinessMemberModel[] {
  const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
  if (!Array.isArray(body.members) || body.members.length > 100) throw badRequest();
  const mine = roleIn(call, shop.id)!;
  const added = body.members.map(entry => readNewMember(entry, mine));
  for (const { id, role } of added) {
    if ((roleIn({ db: call.db, me: id }, shop.id) ?? role) <= mine) throw forbidden();
    checkMayReach(call, requirePerson(call.db, id).id, 'invitation_refused');
    call.db.put('shop_staff', { shop_id: shop.id, person_id: id, role }, 'shop_id, person_id');
  }
  const rows = staffRows(call.db, shop.id).filter(({ person_id }) => added.some(({ id }) => id === person_id));
  return memberRecords(call, rows);
}

/** One leaves by oneself; others can be removed by whoever stands above them. The owner stays. */
function remove(body: Body, call: Call): RemovedMembersAnswer {
  const shop = requireStaff(call, body.business_id);
  const mine = roleIn(call, shop.id)!;
  const removed = ids(body.members, 100);
  for (const id of removed) {
    const role = roleIn({ db: call.db, me: id }, shop.id);
    if (role === RoleType.OWNER || (id !== call.me && role !== undefined && role <= mine)) throw forbidden();
    call.db.run('DELETE FROM shop_staff WHERE shop_id = ? AND person_id = ?', shop.id, id);
  }
  return { removed_members: removed };
}

function update(body: Body, call: Call): BusinessMemberModel | undefined {
  const shop = requireStaff(call, body.business_id);
  const [id, mine] = [text(body.member_id), roleIn(call, shop.id)!];
  const role = roleIn({ db: call.db, me: id }, shop.id);
  if (role === undefined) throw badRequest();
  const isMe = id === call.me;
  if (!isMe && role <= mine) throw forbidden();
  const change: Partial<StaffRow> = {};
  if (body.is_working !== undefined) change.is_working = flag(body.is_working) ? 1 : 0;
  if (body.business_role_id !== undefined) {
    if (isMe) throw forbidden();
    change.role = readRole(body.business_role_id, mine);
  }
  call.db.update('shop_staff', change, 'shop_id = ? AND person_id = ?', shop.id, id);
  return memberRecords(
    call,
    staffRows(call.db, shop.id).filter(row => row.person_id === id),
  )[0];
}

/** For an account that is deleted. A shop that it owned goes to the highest of the others there, and closes without any. */
export function leaveShops({ db }: Backend, personId: string): void {
  const rows = db.all<StaffRow>('SELECT * FROM shop_staff WHERE person_id = ?', personId);
  db.run('DELETE FROM shop_staff WHERE person_id = ?', personId);
  for (const { shop_id } of rows.filter(({ role }) => role === RoleType.OWNER)) {
    const [heir] = staffRows(db, shop_id);
    if (heir) db.put('shop_staff', { ...heir, role: RoleType.OWNER }, 'shop_id, person_id');
    else db.update('shops', { state: BusinessStatus.DELETED }, 'id = ?', shop_id);
  }
}

export const staffRoutes: Routes = {
  'owner/member/list': forMembers((body, call): MembersAnswer => {
    const { limit, offset } = page(body);
    const rows = staffRows(call.db, requireStaff(call, body.business_id).id);
    return { members: memberRecords(call, rows.slice(offset, offset + limit)) };
  }),
  'owner/member/add': forMembers(add),
  'owner/member/remove': forMembers(remove),
  'owner/member/update': forMembers(update),
};
