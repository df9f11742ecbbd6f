import { useReadFields } from '@/core/utils/hooks/useReadFields';
import { vereriziStore } from '../data/vereriziStore';

/** The planner store for components. A component re-renders only when a field that it has read changes. */
export const useVereriziStore = () => useReadFields(vereriziStore);
