/*
 * Offers the requests that save, create, update and delete statuses as hooks.
 */
import type { Translate } from '@/core/i18n/i18n';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { confirmDeleteStatus, createEventStatus, saveStatues, updateEventStatus } from '../data/statusRequests';

export const useSaveStatuses = () => ({ saveStatues });

export const useCreateEventStatus = () => ({ createEventStatus });

/**
 * The choice about the loading indicator is bound here, so callers pass only the status.
 */
export const useUpdateEventStatus = (showsLoading = true) => ({
  updateEventStatus: (status: PlannerStatus) => updateEventStatus(status, showsLoading),
});

export const useDeleteEventStatus = (t: Translate) => ({
  // The translator is bound here, and `onDeleted` is handed on to the confirmation.
  deleteEventStatus: (id: string, onDeleted?: () => void) => confirmDeleteStatus(id, t, onDeleted),
});
