import type { Call } from '../kernel/calls';
import { ANY_OF, asJson, type Database } from '../kernel/database';
import { forbidden } from '../kernel/refusal';
import type { TextKey } from '../kernel/texts';
import type { GroupRow, MemberRow } from './groupRecords';
import { findPerson, isBlockedBy } from './people';

/*
 * Who may reach whom. Whatever one person does for another to hear or read asks here: a message, an invitation, a
 * notification. What stands before many people, such as a message in a common group or a comment under somebody else's
 * post, stays there for all of them, but isn't brought to those who have blocked its author.
 */

/** A deleted account keeps its row, but neither a name nor a way to sign in. */
function isDeleted(db: Database, id: string): boolean {
  const person = findPerson(db, id);
  return person?.acc_type === 'normal' && !person.name && person.phone === null && person.email === null;
}

/** Nobody reaches somebody who has blocked them. An anonymous profile has been blocked by nobody. */
export const mayReach = (db: Database, from: string, to: string): boolean =>
  !isBlockedBy(db, from, to) && !isDeleted(db, to);

export function checkMayReach(call: Call, to: string, refusal?: TextKey): void {
  if (mayReach(call.db, call.me, to)) return;
  throw forbidden(isDeleted(call.db, to) ? 'person_unknown' : refusal);
}

/** Those of these people whom somebody may reach. */
export function reachable(db: Database, from: string, people: string[]): string[] {
  const blockers = db.all<{ person_id: string }>(
    `SELECT person_id FROM relations WHERE other_id = ? AND type = 'BLOCK' AND person_id IN ${ANY_OF}`,
    from,
    asJson(people),
  );
  const refusing = new Set(blockers.map(({ person_id }) => person_id));
  return people.filter(id => !refusing.has(id));
}

/** The one person to whom a member speaks: the other one of two, a business's owner, or its customer. */
function otherSide(db: Database, group: GroupRow, member: MemberRow): string | undefined {
  if (group.group_type === 'PERSONAL') return group.id.split('&').find(id => id !== member.person_id);
  if (group.group_type !== 'SUPPORT_FOLDER') return undefined;
  // A customer who has left or is deleted owns the chat no longer, but it is still for them.
  const found = member.is_staff
    ? db.one<MemberRow>(
        `SELECT person_id FROM members WHERE group_id = ? AND is_staff = 0
          ORDER BY role = 'OWNER' DESC, is_active DESC, joined_at LIMIT 1`,
        group.id,
      )
    : db.one<MemberRow>(`SELECT person_id FROM folder_members WHERE role = 'OWNER' AND folder_id = ?`, group.parent_id);
  return found?.person_id;
}

/** Whether what this member says in the chat may reach the person for whom it is. */
export function maySpeak(db: Database, group: GroupRow, member: MemberRow): boolean {
  const other = otherSide(db, group, member);
  return !other || mayReach(db, member.person_id, other);
}

export function checkMaySpeak(call: Call, group: GroupRow, member: MemberRow): void {
  const other = otherSide(call.db, group, member);
  if (other) checkMayReach(call, other, 'message_refused');
}
