/*
 * Registers the shops' modals and background watchers through dynamic imports, so their modules
 * are loaded only when the functions are called. Each modal function resolves to the component
 * itself, not to its module.
 */
import type { Feature } from '@/core/feature';
import { ModalName } from '@/core/ui/modals/modalNames';

export const businessFeature = {
  modals: {
    [ModalName.CHOOSE_NEW_OWNER]: async () => (await import('./components/ChooseNewOwnerModal')).ChooseNewOwnerModal,
    [ModalName.My_BENEFIT_LIST_MODAL]: async () => (await import('./components/MyBenefitListModal')).MyBenefitListModal,
    [ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL]: async () =>
      (await import('./components/CustomerManagerAnnotationModal')).CustomerManagerAnnotationModal,
  },
  later: async () => ({ watchers: (await import('./data/workers/businessWatchers')).businessWatchers }),
} satisfies Feature;
