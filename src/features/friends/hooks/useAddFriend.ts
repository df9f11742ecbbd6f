import { useState } from 'react';
import { addFriendRequest } from '../data/friendSteps';

/** `isSendRequest` tells whether a request has gone out from here. */
export function useAddFriend() {
  const [isSendRequest, setIsSendRequest] = useState(false);
  return {
    isSendRequest,
    async addFriendRequest(request: { uid: string; source: string }): Promise<void> {
      if (await addFriendRequest(request)) setIsSendRequest(true);
    },
  };
}
