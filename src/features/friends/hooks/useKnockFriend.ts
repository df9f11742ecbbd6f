import { socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';

/** Tells somebody that the person is thinking of them. */
const knockFriend = (request: { uid: string }) =>
  underOverlay(() => socialApi.knockFriend(request), undefined, showFormError);

export const useKnockFriend = () => ({ knockFriend });
