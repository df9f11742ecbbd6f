/*
 * Sends a referral code under the loading overlay, then fetches the profile again without waiting
 * for it, so the overlay doesn't cover that second request.
 */
import { socialApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';

/** Tells the server who has invited the person. */
const updateReferralCode = (refer_code: string) =>
  underOverlay(
    () => socialApi.referralCode({ refer_code }),
    () => void fetchProfile(),
  );

export const useReferralCode = () => ({ updateReferralCode });
