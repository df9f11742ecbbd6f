import { accountSettingUpdate, updateCountry, updateStatus, updateUserProfile } from '../data/changeProfile';
import { updateTargetLanguage } from '../data/targetLanguage';

// Each change shows the loading overlay, and lands in the stored profile that the screens follow.

export const useUpdateProfile = () => ({ updateUserProfile });
export const useUpdateStatus = () => ({ updateStatus });
export const useAccountSettingUpdate = () => ({ accountSettingUpdate });
export const useUpdateCountry = () => ({ updateCountry });
export const useUpdateTargetLanguage = () => ({ updateTargetLanguage });
