import { inArray, or } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { userSchema, type UserModel } from '@/core/storage/tables/profiles';
import { getUserDisplayName, type NamedUser } from '../functions/userDisplayName';

const observeProfilesOf = (ids: string[]) =>
  database.query(userSchema, or(inArray(userSchema.id, ids), inArray(userSchema.original_id, ids))).observe();

/**
 * Whether the record is of this anonymous profile, also where its id is the account's. Whoever calls that profile by their
 * own name isn't hidden by it.
 */
const shows = (person: NamedUser, known: UserModel, { id, original_id, name }: UserModel) =>
  id === person.id || (original_id === person.id && name === person.name && name !== known.name);

/**
 * People from a server's record that knows only their own names, with those that this person has given them. They stay
 * in their order.
 */
export function useKnownPeople<Named extends NamedUser>(people: readonly (Named | null | undefined)[]) {
  const ids = people.flatMap(person => person?.id || []);
  const stored = useLiveQuery(
    ids.length > 0 ? { key: ids.join(' '), observe: () => observeProfilesOf(ids) } : undefined,
  );
  return people.map(person => {
    const known = person && stored?.find(({ id }) => id === person.id);
    // A nickname would give away who is behind another profile, also when the record itself doesn't say that it is one.
    if (!known || stored?.some(user => user.is_default === false && shows(person, known, user))) return person;
    return { ...person, nick_name: known.nick_name, contact_name: known.contact_name ?? person.contact_name };
  });
}

/** What one of them is called. */
export const useDisplayName = (user: NamedUser | null | undefined) => getUserDisplayName(useKnownPeople([user])[0]);
