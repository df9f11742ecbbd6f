import { socialApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';

/** Tells somebody that the person is thinking of them. */
const knockFriend = (request: { uid: string }) => underOverlay(() => socialApi.knockFriend(request));

export const useKnockFriend = () => ({ knockFriend });
