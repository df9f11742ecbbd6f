import { confirmDeletePost } from '@/features/map/data/changePost';

/** `onDeleted` runs once the server has deleted the post. */
export const useDeletePost = (onDeleted?: () => void) => ({
  confirmDeletePost: ({ post_id }: { post_id: string }) => confirmDeletePost(post_id, onDeleted),
});
