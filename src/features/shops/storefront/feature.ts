/*
 * Maps the names of four filter modals to loaders. Each imports its component only when called, so
 * importing this object doesn't pull the modals in; three of them come from one module.
 */
import type { Feature } from '@/core/feature';
import { ModalName } from '@/core/ui/modals/modalNames';

export const storefrontFeature = {
  modals: {
    [ModalName.CATEGORY_FILTER_SEARCH]: async () =>
      (await import('./components/listFilters')).CategoryFilterSearchModal,
    [ModalName.REVIEW_STAR_FILTER_SEARCH]: async () =>
      (await import('./components/listFilters')).ReviewStarFilterSearchModal,
    [ModalName.TIME_FILTER_SEARCH]: async () => (await import('./components/listFilters')).TimeFilterSearchModal,
    [ModalName.AREA_FILTER_SEARCH]: async () =>
      (await import('./components/AreaFilterSearchModal')).AreaFilterSearchModal,
  },
} satisfies Feature;
