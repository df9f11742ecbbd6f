import { useAppSelector } from '@/core/store/store';

const MANAGER_ROLES = new Set<unknown>(['OWNER', 'ADMIN', 'TOVIK_SUPPORT']);

/** Whether the person manages this business. The chat core has a hook of the same name for groups. */
export const useAdmin = (businessId = ''): boolean =>
  useAppSelector(state => MANAGER_ROLES.has(state.business.business[businessId]?.role));
