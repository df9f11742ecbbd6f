import { useAppSelector } from '@/core/store/store';
import { businessDetailSelector, myBusinessSelector } from '../data/selectors';
import { isManager } from '../functions/roles';

/** Whether the person manages this business. The chat core has a hook of the same name for groups. */
export function useAdmin(businessId?: string): boolean {
  const detail = useAppSelector(businessDetailSelector(businessId));
  const listed = useAppSelector(myBusinessSelector(businessId));
  return isManager((detail ?? listed)?.role);
}
