import { eq } from 'drizzle-orm';
import type { Subscription } from 'rxjs';
import { contains } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { groupSchema, type GroupModel } from '@/core/storage/tables/groups';
import { sanitizeText } from '@/core/utils/text';
import { isInTab, type TabFilter } from '../../functions/groupTabs';

/** Fails when there is none. */
export const fetchGroupById = (groupId: string) => database.find(groupSchema, groupId);

export const fetchGroupsOnce = () => database.query(groupSchema).fetch();

/** Calls `onChange` with the chat now and after every change, or `onError` if it doesn't exist. */
export const observeGroupById = (
  groupId: string,
  onChange: (group: GroupModel) => void,
  onError?: (error: unknown) => void,
): Subscription =>
  database.observeRow(groupSchema, groupId).subscribe({
    next: onChange,
    error: onError ?? ((error: unknown) => console.debug('CheckChat: a chat is not followed', error)),
  });

export const observeGroups = (onChange: (groups: readonly GroupModel[]) => void): Subscription =>
  database.query(groupSchema).observe().subscribe(onChange);

/** A query of the chats that aren't hidden and whose title contains the text. */
export const groupsHolding = (textSearch = '') =>
  database.query(
    groupSchema,
    eq(groupSchema.is_hidden, false),
    !!textSearch.trim() && contains(groupSchema.search_origin_group, sanitizeText(textSearch)),
  );

interface GroupQuestion extends Omit<TabFilter, 'ignoresStaff'> {
  textSearch?: string;
  isBadgeCalculate?: boolean;
}

/** Reads the chats of a tab or folder once. */
export async function queryGroups({ textSearch, isBadgeCalculate, ...tab }: GroupQuestion): Promise<GroupModel[]> {
  const groups = await groupsHolding(textSearch).fetch();
  return groups.filter(group => isInTab(group, { ...tab, ignoresStaff: isBadgeCalculate }));
}
