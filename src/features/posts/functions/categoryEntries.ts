import i18n from '@/core/i18n/i18n';
import { ADD_CATEGORY, ALL_CATEGORY, GENERAL_CATEGORY } from '@/features/chat/constants/postCategories';

/** A stored category, or one of the pseudo entries "ALL" and "ADD". */
export interface CategoryEntry {
  id: string;
  title?: string | null;
  type?: string | null;
  icon_url?: string | null;
}

export interface CategoryChoice {
  generalOnly?: boolean;
  /** Like `generalOnly`, but it drops the add entry too. */
  generalOnlyAfterAll?: boolean;
  withAdd?: boolean;
}

export const isGeneral = ({ type }: CategoryEntry) => type === GENERAL_CATEGORY;

export function getCategoryEntries(stored: readonly CategoryEntry[], choice: CategoryChoice): CategoryEntry[] {
  const add = choice.withAdd ? [{ id: ADD_CATEGORY, title: i18n.t('title_post_category_add') }] : [];
  if (choice.generalOnly) return [...stored.filter(isGeneral), ...add];
  if (choice.generalOnlyAfterAll) return stored.filter(isGeneral);
  return [{ id: ALL_CATEGORY, title: i18n.t('title_open_chat_all_topic') }, ...stored, ...add];
}
