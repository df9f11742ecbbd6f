import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { BusinessCategoryType } from '@/features/business/constants/businessCategoryType';
import { fetchBusinessCategories } from '@/features/business/data/workers';

/** The key of the open chats, which are offered among the categories. */
export const DEFAULT_KEY_COMMUNITY = 'COMMUNITY';

const onFailure = (error: unknown) => showError(asFailure(error).message);

/** The business categories, in the app's language. `businessCategoryList` also has the open chats, before the last. */
export function useBusinessCategories(isCompanyExcluded = true) {
  const { t, language } = useTranslation();
  const dispatch = useAppDispatch();
  const all = useAppSelector(state => state.business.businessCategories);
  const categories = all.filter(({ type }) => !isCompanyExcluded || type !== BusinessCategoryType.COMPANY);

  useWatchedEffect(() => {
    // A person who tries several languages causes one request.
    const timer = setTimeout(() => dispatch(fetchBusinessCategories({ callback: { onFailure } })), 400);
    return () => clearTimeout(timer);
  }, [language]);

  const named = categories.map(({ type, name }) => ({ key: type, name: name ?? '' }));
  const community = { key: DEFAULT_KEY_COMMUNITY, name: t('menu_post_filter_community') };
  const businessCategoryList = named.length ? named.toSpliced(-1, 0, community) : [];
  return { categories, businessCategoryList };
}
