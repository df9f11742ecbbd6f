import type { PayloadAction } from '@reduxjs/toolkit';
import type { BusinessModel } from '@/core/network/answers/business';
import type { BusinessState } from '../businessReducer';

/** An action about one business. Without its id, it changes nothing. */
export type OfBusiness<Rest = unknown> = PayloadAction<{ businessId?: string | null } & Rest>;
/** The same, for payloads that name the id as the server does. */
export type OfBusinessId<Rest = unknown> = PayloadAction<{ business_id?: string | null } & Rest>;

type Id = string | number | null | undefined;

interface WithId {
  id?: Id;
}

/** Ids come as texts, but callers may have kept a number. */
export const isSameId = (a: Id, b: Id) => String(a) === String(b);

/** Replaces the entry with the same id. Returns false if there is none. */
export function replaceEntry<T extends WithId>(list: T[] | undefined, entry: T): boolean {
  const index = list?.findIndex(({ id }) => isSameId(id, entry.id)) ?? -1;
  if (index >= 0) list![index] = entry;
  return index >= 0;
}

/** Replaces the entry with the same id, or adds it at the end. */
export function putEntry<T extends WithId>(list: T[], entry: T): void {
  if (!replaceEntry(list, entry)) list.push(entry);
}

/** Puts a new entry first. A list that was fetched meanwhile has it already. */
export function putFirst<T extends WithId>(list: T[], entry: T): void {
  removeEntry(list, entry.id);
  list.unshift(entry);
}

/** Changes the fields of the entry with this id, if there is one. */
export function changeEntry<T extends WithId>(list: T[] | undefined, id: Id, fields: Partial<T>): void {
  const entry = list?.find(other => isSameId(other.id, id));
  if (entry) Object.assign(entry, fields);
}

/** Removes the first entry with this id, if there is one. */
export function removeEntry(list: WithId[] | undefined, id: Id): void {
  const index = list?.findIndex(other => isSameId(other.id, id)) ?? -1;
  if (index >= 0) list!.splice(index, 1);
}

/**
 * What a change of a business is laid over. If its detail wasn't fetched yet, that is its entry in the person's list: a
 * detail of a few fields would hide the person's role.
 */
export const knownBusiness = ({ business, myBusinessList }: BusinessState, id: string): BusinessModel | undefined =>
  business[id] ?? myBusinessList.find(listed => isSameId(listed.id, id));

/** The first page replaces the list, the others continue it. */
export const withPage = <T>(list: readonly T[] | undefined, page: readonly T[], isFirst: boolean): T[] =>
  isFirst ? [...page] : [...(list ?? []), ...page];
