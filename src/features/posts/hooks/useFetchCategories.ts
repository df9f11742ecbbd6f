/*
 * Supplies a group's categories from local storage as a live query and fetches them again when the
 * group changes. The stored rows are returned both as they are and as entries shaped by the
 * caller's choice, next to a retry function and a failure flag.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { isNetworkConnected } from '@/core/network/reachability';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import type { CategoryModel } from '@/core/storage/tables/posts';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import {
  createCategory,
  deleteCategory,
  fetchGroupCategories,
  readCategories,
  updateCategory,
} from '../data/categories';
import { getCategoryEntries, type CategoryChoice } from '../functions/categoryEntries';

/**
 * One shared array, so the result keeps its identity between renders while nothing has been read.
 */
const NONE: readonly CategoryModel[] = [];

interface CategoryOptions extends CategoryChoice {
  /** Fetches without the loading overlay. */
  isQuiet?: boolean;
}

/** A group's stored categories, kept current, and fetched once. */
export function useFetchCategories(groupId: string | undefined, { isQuiet, ...choice }: CategoryOptions = {}) {
  const originCategories =
    useLiveQuery(groupId ? { key: groupId, observe: () => getChatStore2().getCategories(groupId) } : undefined) ?? NONE;
  const [hasFailed, setHasFailed] = useState(false);
  const fetchCategories = async () => {
    if (groupId) await fetchGroupCategories(groupId, !isQuiet).then(isFetched => setHasFailed(!isFetched));
  };
  const fetchShown = useEffectEvent(async () => {
    // Offline, there is nothing to tell as long as there are categories to choose from.
    const isEnough = !isNetworkConnected() && !!groupId && (await readCategories(groupId)).length > 0;
    // Offline with three stored categories, no fetch is made. Offline with none, the fetch still
    // runs, and an unsuccessful answer sets `hasFailed`, which lets a screen offer a retry.
    if (!isEnough) await fetchCategories();
  });
  useEffect(() => void fetchShown(), [groupId]);
  return { categories: getCategoryEntries(originCategories, choice), originCategories, fetchCategories, hasFailed };
}

export const useCreateCategory = () => ({ createCategory });
export const useUpdateCategory = () => ({ updateCategory });
export const useDeleteCategory = () => ({ deleteCategory });
