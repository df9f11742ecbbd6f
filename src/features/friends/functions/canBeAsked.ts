import { isMe } from '@/core/storage/signInKeys';
import { getMemberRelation } from './getMemberRelation';

export interface AskableMember {
  user?: { original_id?: string | null; is_default?: boolean | null } | null;
  profile?: { type?: string | null } | null;
  friend_ship?: { relationship?: string | null } | null;
}

/** Anybody but friends, those who have been asked or blocked, the person, and who takes part under another name. */
export function canBeAsked(member: AskableMember): boolean {
  const { original_id, is_default } = member.user ?? {};
  if (!original_id || isMe(original_id) || is_default === false) return false;
  const relation = getMemberRelation(member);
  return !relation || relation === 'SUGGEST';
}
