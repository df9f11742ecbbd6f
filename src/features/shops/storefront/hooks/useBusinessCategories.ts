import { useEffect } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { isNeedFetchBusinessCategories } from '@/features/shops/business/data/categoryFetches';
import { getBusinessCategories } from '@/features/shops/business/data/selectors';
import { requestCategories } from '../data/requestCategories';
import { makeCategoryList } from '../functions/categoryList';

/** The business categories, in the app's language. `businessCategoryList` also has the open chats. */
export function useBusinessCategories(isCompanyExcluded = true) {
  const { t, language } = useTranslation();
  const dispatch = useAppDispatch();
  const categories = useAppSelector(getBusinessCategories(isCompanyExcluded));

  // By content: each answer brings a new list, and an empty one would be asked for again forever.
  const content = JSON.stringify(categories);
  const isEmpty = categories.length === 0;
  useEffect(
    () => (isEmpty || isNeedFetchBusinessCategories() ? requestCategories(dispatch) : undefined),
    [dispatch, content, isEmpty],
  );
  useEffect(() => requestCategories(dispatch), [dispatch, language]);

  return { categories, businessCategoryList: makeCategoryList(categories, t('menu_post_filter_community')) };
}
