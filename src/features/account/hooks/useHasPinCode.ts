import { useAppSelector } from '@/core/store/store';
import { useProfile } from '@/features/friends/hooks/useProfile';

/** Whether the person has a payment PIN. One that was set a moment ago may not stand in the stored profile yet. */
export function useHasPinCode(): boolean {
  const { profile } = useProfile(undefined, false);
  const isJustSet = useAppSelector(state => state.profile.profile?.has_set_pincode);
  return Boolean(isJustSet || profile?.has_set_pincode);
}
