import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { groupSchema, type GroupModel } from '@/core/storage/tables/groups';
import { includeText } from '@/core/utils/text';
import { groupsHolding } from '../data/groups/observeGroups';
import { queryGroupsFiltered, type GroupFilter } from '../data/search/queries';
import { orderGroups } from '../functions/groupOrder';
import { isInTab } from '../functions/groupTabs';
import { getGroupNameDisplay } from '../functions/names';
import { useAfterInteractions } from './useAfterInteractions';
import { useChatStore } from './useChatStore';

const NO_GROUPS: readonly GroupModel[] = [];

/** The chats of a tab, kept current, newest first. Rows that have not changed stay the same objects. */
export function useGroups({ needSortByPinned, ...filter }: GroupFilter & { needSortByPinned?: boolean } = {}) {
  const isReady = useAfterInteractions();
  const query = database.query(groupSchema, queryGroupsFiltered(filter));
  // The read runs on another thread, so only the rendering has to wait for the opening animation.
  const read = useLiveQuery(query);
  const rows = isReady ? read : undefined;
  const [replaced, setReplaced] = useState<{ rows: typeof rows; groups: readonly GroupModel[] }>();
  const groups =
    replaced && replaced.rows === rows ? replaced.groups : orderGroups(rows ?? NO_GROUPS, needSortByPinned);
  return {
    groups,
    isLoading: rows === undefined,
    /** Replaces the list until the next database change, for example while it is reordered by dragging. */
    setGroupList: (list: readonly GroupModel[]) => setReplaced({ rows, groups: list }),
  };
}

interface ObservedGroupsOptions {
  folderId?: string;
  textSearch?: string;
  isStaff?: boolean;
  needSortByPinned?: boolean;
}

/** The chats of a tab by `isInTab`, whose default tab includes open chats in which the person is staff. */
export function useObservedGroups({ folderId, textSearch, isStaff, needSortByPinned }: ObservedGroupsOptions) {
  const groups = useLiveQuery(groupsHolding(textSearch)) ?? NO_GROUPS;
  return orderGroups(
    groups.filter(group => isInTab(group, { folderId, isStaff })),
    needSortByPinned,
  );
}

/**
 * The ids of chats in the persisted chat store. That list is empty, because chats are in the database: use `useGroups`.
 */
export function useGroupsById(
  needSortByPinned = true,
  folderId?: string,
  textSearch = '',
  isStaff = true,
  ignoresStaff = false,
): string[] {
  useTranslation();
  const { groups } = useChatStore();
  const shown = Object.values(groups.byId).filter(
    group =>
      isInTab(group, { folderId, isStaff, ignoresStaff }) &&
      (!textSearch || includeText(getGroupNameDisplay(group), textSearch)),
  );
  return orderGroups(shown, needSortByPinned).map(({ id }) => id);
}
