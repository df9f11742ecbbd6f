import { useState } from 'react';
import { keepTrying } from '@/core/network/keepTrying';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { ProfileType } from '@/features/people/constants/profileType';
import { fetchSuggestions, refreshSuggestions } from '../data/fetchSuggestions';
import { useProfileList } from './useProfileList';

/** People whom the person may know, as they are stored. The first page is fetched at once; a failure isn't shown. */
export function useFetchFriendSuggestion() {
  const { profiles } = useProfileList({ type: ProfileType.SUGGEST });
  const [hasAnswer, setHasAnswer] = useState(false);
  useDidMount(() => {
    void keepTrying('friend suggestions', () => fetchSuggestions(DEFAULT_PAGE_NUMBER, DEFAULT_PAGE_COUNT)).then(() =>
      setHasAnswer(true),
    );
  });
  useFocusEffectFetchApi(refreshSuggestions);
  return { profiles, isLoading: !hasAnswer && profiles.length === 0 };
}
