import { useTranslation } from '@/core/i18n/useTranslation';
import { SEARCH_TAB } from '../constants/searchTab';

/** The pages of the friends tab, in their order. */
export function useFriendTab() {
  const { t } = useTranslation();
  const filterTabs = [
    { type: SEARCH_TAB.FRIENDS, name: t('title_search_friend_list_friend') },
    { type: SEARCH_TAB.ACCEPTED, name: t('title_search_friend_list_modal_filter_invite_accepted') },
    { type: SEARCH_TAB.SENDED, name: t('title_search_friend_list_modal_filter_invite_sended') },
    { type: SEARCH_TAB.BLOCKS, name: t('title_search_friend_list_modal_filter_block') },
  ] as const;
  return { filterTabs };
}
