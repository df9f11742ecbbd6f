import { useState } from 'react';
import type { ShoppingMallSetting } from '@/core/network/answers/shoppingMall';
import { asFailure } from '@/core/network/failure';
import { chatApi, socialApi } from '@/core/network/services/registry';
import { getKeptDraft } from '@/core/storage/keptDrafts';
import { latest } from '@/core/utils/generation';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { toShoppingMallMap, type AdvertChoice, type ShoppingMallMap } from '../functions/advertChoice';

export interface KeptAdvert {
  chosen?: AdvertChoice;
  changed?: ShoppingMallMap;
}

interface State {
  /** The last answer. */
  advertiseResponse?: ShoppingMallSetting;
  /** Why the last request failed. */
  error?: string;
  /** What the person has chosen since. */
  changed?: ShoppingMallMap;
}

/** Asks once, and again with `fetchData`. */
function useSetting(kind: string, ask: () => Promise<ShoppingMallSetting>) {
  const keptAs = `shop of ${kind}`;
  const [{ advertiseResponse, error, changed }, setState] = useState<State>(() => ({
    changed: getKeptDraft<KeptAdvert>(keptAs)?.changed,
  }));

  const fetchData = async () => {
    const isWanted = latest(`shopping mall of ${kind}`);
    try {
      const answer = await ask();
      if (isWanted()) setState(state => ({ advertiseResponse: answer, changed: state.changed }));
    } catch (failure) {
      if (isWanted()) setState(state => ({ ...state, error: asFailure(failure).message }));
    }
  };
  useDidMount(() => void fetchData());

  return {
    /** The name of the form's draft. */
    keptAs,
    advertiseResponse,
    error,
    changed,
    shoppingMallMap: changed ?? toShoppingMallMap(advertiseResponse),
    setShoppingMallMap: (map: ShoppingMallMap) => setState(state => ({ ...state, changed: map })),
    fetchData,
    ask,
    /** Takes over a newer answer, with what has been changed here. */
    follow: (newest: ShoppingMallSetting, map: ShoppingMallMap) =>
      setState({ advertiseResponse: newest, changed: map }),
  };
}

export type ShoppingMallSettingState = ReturnType<typeof useSetting>;

/** The shop in the person's own profile. */
export const useAdvertiseShoppingMallProfile = () => useSetting('profile', () => socialApi.fetchShoppingMallSetting());

/** The shop in a chat that the person owns. */
export const useGroupShoppingMall = (group_id: string) =>
  useSetting(group_id, () => chatApi.fetchGroupShoppingMallSetting({ group_id }));
