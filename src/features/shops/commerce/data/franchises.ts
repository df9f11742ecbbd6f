import { FranchisesAnswer } from '@/core/network/answers/customers';
import { reasonOf } from '@/core/network/failure';
import { clientApis } from '@/core/network/services/laterRegistry';
import { tryDecode } from '@/core/network/shapes';
import { getLocalStorageItem, setLocalStorageItem } from '@/core/storage/keyValue';
import { getUid } from '@/core/storage/signInKeys';
import { store } from '@/core/store/store';
import { latest } from '@/core/utils/generation';
import { isEmpty } from '@/core/utils/values';
import { flattenFollowingFranchiseList } from '../functions/franchise';
import {
  clientFranchiseIdSelector,
  updateCustomThemes,
  updateFranchiseFollowing,
  updateFranchiseSelected,
} from './clientSlice';

/** The first brand that everybody is offered is chosen, until the person chooses another one. */
function takeOver(answer: FranchisesAnswer): void {
  const brands = flattenFollowingFranchiseList(answer);
  if (!clientFranchiseIdSelector(store.getState())) {
    store.dispatch(updateFranchiseSelected(answer.default_businesses?.[0]?.id));
  }
  store.dispatch(updateFranchiseFollowing(brands));
  const themes = brands.map(({ id, franchise_brand_setting }) => ({
    businessId: id,
    customTheme: franchise_brand_setting?.theme_data,
  }));
  store.dispatch(updateCustomThemes(themes));
}

/** Shows what was stored last, and then what the server says. A failure leaves the stored brands. */
export async function fetchFranchises(onAnswer?: (answer: FranchisesAnswer) => void): Promise<void> {
  const isWanted = latest('franchises');
  // The person's own id is the key, as other versions of the app have it.
  const key = getUid();
  const show = (answer: FranchisesAnswer) => {
    takeOver(answer);
    onAnswer?.(answer);
  };
  try {
    const known = key ? tryDecode(FranchisesAnswer, getLocalStorageItem(key)) : undefined;
    if (known && !isEmpty(known)) show(known);
    const answer = await clientApis.fetchFollowingFranchiseBusinessList({});
    if (!isWanted() || typeof answer === 'string') return;
    if (key && !isEmpty(answer)) setLocalStorageItem(key, answer);
    show(answer);
  } catch (error) {
    console.debug('CheckFranchises: the list could not be fetched', reasonOf(error));
  }
}
