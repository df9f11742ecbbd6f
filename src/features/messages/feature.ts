/*
 * Links the names of two modals to loaders that import their code only when called, which keeps it
 * out of the initial load.
 */
import type { Feature } from '@/core/feature';
import { ModalName } from '@/core/ui/modals/modalNames';

export const messagesFeature = {
  modals: {
    [ModalName.MESSAGE_OPTIONS_POPUP]: async () =>
      (await import('./modals/MyMessageOptionsPopup')).MyMessageOptionsPopup,
    [ModalName.REACTION_DETAIL]: async () =>
      (await import('./modals/ReactionDetailBottomSheet')).ReactionDetailBottomSheet,
  },
} satisfies Feature;
