import { fetchGroupPosts } from '../data/fetchPosts';

export const useFetchEventList = (groupId: string | null | undefined) => ({
  /** Without a category, fetches all of the group's posts. */
  fetchEventList: async (showLoading?: boolean, categoryId?: string) => {
    if (groupId) await fetchGroupPosts(groupId, showLoading, categoryId);
  },
});
