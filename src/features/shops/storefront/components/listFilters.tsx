/*
 * Offers three pop-ups for choosing categories, star counts and times, each a thin setup of the
 * same list modal. Every one turns its source, a hook or a constant list, into rows that pair a
 * value with what the row shows, and passes the choice on through `onApply`. The registry
 * declaration ties each modal's name to the props it is opened with.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ModalName } from '@/core/ui/modals/modalNames';
import { filterTimeAreas, FilterType, numberOfFavorites } from '../constants/filterSearch';
import { isSameTime, type TimeRange } from '../functions/filterSearch';
import { useBusinessCategories } from '../hooks/useBusinessCategories';
import { ListFilterModal } from './ListFilterModal';

interface FilterModalProps<Value> {
  /** What is chosen so far. */
  data?: readonly Value[];
  /**
   * Receives the chosen values. A reset gives an empty list for categories and times but undefined
   * for stars, so a receiver must treat both as nothing chosen.
   */
  onApply?: (chosen?: Value[]) => void;
}

/**
 * Adds `visible` on top of the props in the registry, so code that opens a modal by name isn't
 * asked for it.
 */
type Shown<Props> = Props & { visible?: boolean };

/**
 * Merges into the registry's own interface. A key here and the props of its component below have
 * to change together.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    CATEGORY_FILTER_SEARCH: FilterModalProps<string>;
    REVIEW_STAR_FILTER_SEARCH: FilterModalProps<number>;
    TIME_FILTER_SEARCH: FilterModalProps<TimeRange>;
  }
}

/**
 * The value reported is the category's type and not its name, so the choice doesn't depend on the
 * text shown.
 */
export function CategoryFilterSearchModal({ visible, data, onApply }: Shown<FilterModalProps<string>>) {
  const { t } = useTranslation();
  const { categories } = useBusinessCategories();
  return (
    <ListFilterModal
      name={ModalName.CATEGORY_FILTER_SEARCH}
      title={t('title_popup_category_filter_search')}
      refreshTitle={t('btn_popup_category_filter_search_refresh')}
      visible={visible}
      data={data}
      rows={categories.map(({ type, name }) => ({
        value: type,
        type: FilterType.businessArea,
        title: name ?? undefined,
      }))}
      onApply={chosen => onApply?.(chosen)}
      onReset={() => onApply?.([])}
    />
  );
}

/**
 * Rows can be picked in any order, so the choice is sorted before it is passed on: 5, 1, 3 becomes
 * 1, 3, 5. The sort works in place, on the array that the list modal hands over.
 */
export function ReviewStarFilterSearchModal({ visible, data, onApply }: Shown<FilterModalProps<number>>) {
  const { t } = useTranslation();
  return (
    <ListFilterModal<number>
      name={ModalName.REVIEW_STAR_FILTER_SEARCH}
      title={t('title_popup_review_star_filter_search')}
      refreshTitle={t('btn_popup_review_star_filter_search_refresh')}
      visible={visible}
      data={data}
      rows={numberOfFavorites.map(value => ({
        value,
        type: FilterType.numberOfFavorite,
        numberOfFavorite: value,
      }))}
      onApply={chosen => onApply?.(chosen.sort((one, other) => one - other))}
      onReset={() => onApply?.()}
    />
  );
}

/**
 * Each render builds new range objects, so comparing by identity would never match the ranges in
 * `data`. That is why this modal passes `isSameTime`, while the other two deal in strings and
 * numbers.
 */
export function TimeFilterSearchModal({ visible, data, onApply }: Shown<FilterModalProps<TimeRange>>) {
  const { t } = useTranslation();
  return (
    <ListFilterModal
      name={ModalName.TIME_FILTER_SEARCH}
      title={t('title_popup_time_filter_search')}
      refreshTitle={t('btn_popup_time_filter_search_refresh')}
      visible={visible}
      data={data}
      rows={filterTimeAreas.map(({ type, fromTime, toTime, title }) => ({
        value: { from_time: fromTime, to_time: toTime },
        type: FilterType.timeArea,
        title: t(title),
        timeType: type,
        fromTime,
        toTime,
      }))}
      isSame={isSameTime}
      onApply={chosen => onApply?.(chosen)}
      onReset={() => onApply?.([])}
    />
  );
}
