export interface Person {
  id?: string | null;
  /** The account. Only stored rows have it. */
  original_id?: string | null;
  profile_id?: string | null;
  /** False for somebody under an anonymous profile. */
  is_default?: boolean | null;
}

/** Records name a person by the account's id or by the one that they have in the group. */
export const findMemberOf = <Member extends { user: Person | null }>(
  id: string | null | undefined,
  members: readonly Member[],
) => (id ? members.find(({ user }) => user?.id === id || user?.original_id === id) : undefined);

/** Whose profile a tap on this person opens. For an anonymous member it must never be the account's. */
export function getProfileTarget(person: Person, members: readonly { user: Person | null }[]) {
  const stored = findMemberOf(person.id, members)?.user;
  const isStoredAnonymous = stored?.is_default === false;
  if (person.is_default !== false && !isStoredAnonymous) {
    // In an open chat a mention carries the id of the member's default profile, which is no account's id.
    return { userId: person.original_id ?? stored?.original_id ?? person.id ?? '' };
  }
  return { profileId: person.profile_id ?? (isStoredAnonymous ? stored.id : person.id) ?? '' };
}
