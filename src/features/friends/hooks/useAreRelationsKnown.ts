import { useAuth } from '@/core/store/useAuth';
import { useSocialStore } from '../data/socialStore';

/** Whether an empty list of friends or requests means that there are none. A guest has none. */
export function useAreRelationsKnown(): boolean {
  const isSignedIn = useAuth();
  const areKnown = useSocialStore(state => state.areRelationsKnown);
  return areKnown || !isSignedIn;
}
