import { inArray } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { userSchema } from '@/core/storage/tables/profiles';
import { getUserDisplayName, type NamedUser } from '../functions/userDisplayName';

/**
 * People from a server's record that knows only their own names, with those that this person has given them. They stay
 * in their order.
 */
export function useKnownPeople<Named extends NamedUser>(people: readonly (Named | null | undefined)[]) {
  const ids = people.flatMap(person => person?.id || []);
  const stored = useLiveQuery(
    ids.length > 0
      ? { key: ids.join(' '), observe: () => database.query(userSchema, inArray(userSchema.id, ids)).observe() }
      : undefined,
  );
  return people.map(person => {
    // A nickname would give away who is behind another profile, also when the record itself doesn't say that it is one.
    const known = stored?.find(({ id, is_default }) => id === person?.id && is_default !== false);
    return person && known
      ? { ...person, nick_name: known.nick_name, contact_name: known.contact_name ?? person.contact_name }
      : person;
  });
}

/** What one of them is called. */
export const useDisplayName = (user: NamedUser | null | undefined) => getUserDisplayName(useKnownPeople([user])[0]);
