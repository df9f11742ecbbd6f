import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import type { FriendshipChange } from '@/core/network/services/social';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';
import { inTurn } from '@/core/utils/inTurn';
import { mergeChanges } from '@/core/utils/mergeChanges';
import { relationOrder } from '@/features/people/data/storeProfiles';
import { SocialStoreImpl } from './databaseSocialStore';

/** Tells a failure, and resolves to whether there was none. */
async function tellingFailure(change: () => Promise<unknown>): Promise<boolean> {
  const isWanted = latest();
  try {
    await change();
    return true;
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
    return false;
  }
}

/** Changes a friend's labels, or what the person calls them. Resolves to whether the server has taken it. */
export const changeNickName = (change: FriendshipChange) => tellingFailure(() => socialApi.updateFriendShip(change));

interface LabelChange {
  uid: string;
  /** The friend's labels when the person began to choose, joined by "_". */
  before: string;
  chosen: string;
}

const listed = (labels: string) => ({ labels: labels.split('_').filter(Boolean) });

/**
 * Applies what the person has changed in a friend's labels to the newest ones, and stores those. Resolves to whether the
 * server has taken them.
 */
export const changeLabels = ({ uid, before, chosen }: LabelChange): Promise<boolean> =>
  // The next choice begins with what this one has chosen, so this one has to be on the server by then.
  inTurn(`labels of ${uid}`, () =>
    tellingFailure(async () => {
      const isWanted = latest();
      const { id, friendship } = await socialApi.fetchUserProfile({ uid });
      if (!isWanted()) return;
      const { labels } = mergeChanges(listed(before), listed(chosen), listed(friendship?.relationship ?? before));
      const relationship = labels.join('_');
      await socialApi.updateFriendShip({ uid, relationship });
      if (!isWanted()) return;
      relationOrder.noteChange(id);
      await SocialStoreImpl.insertOrUpdateProfiles([{ id, friendship: { ...friendship, relationship } }]);
    }),
  );
