import { useMapStore } from '@/features/map/data/mapStore';

export const useComment = (commentId: string) => useMapStore(state => state.commentList.byId[commentId]);

/** The ids of a post's top-level comments, or of a comment's replies. Nothing while they aren't known. */
export const useCommentList = (parentId: string) =>
  useMapStore(state => state.commentList.byParentId[parentId]?.allIds);
