import { likePost } from '../data/changePost';

export const useLikePost = () => ({ likePost });
