import { fetchGroupPosts } from '../data/fetchPosts';

export const useFetchEventList = (groupId: string | null | undefined) => ({
  /** Without a category, fetches all of the group's posts. Resolves to whether it succeeded. */
  fetchEventList: async (showLoading?: boolean, categoryId?: string) =>
    !!groupId && (await fetchGroupPosts(groupId, showLoading, categoryId)),
});
