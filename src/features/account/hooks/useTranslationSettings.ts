import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { useSocialStore } from '@/features/friends/data/socialStore';
import { fetchTranslationLanguages, updateTranslateSetting } from '../data/translationSettings';

/** What messages can be translated into: the list from before at once, the current one soon. */
export function useTranslationLanguages() {
  useDidMount(() => void fetchTranslationLanguages());
  return useSocialStore(state => state.translationLanguages);
}

export const useUpdateGroupTranslateSetting = () => ({ updateTranslateSetting });
