/*
 * Hands out plain update functions through hooks that hold no state.
 */
import { updateBenefitSetting } from '../data/updateBenefitSetting';
import { updateQr } from '../data/updateQr';

export const useUpdateQR = () => ({ updateQr });

export const useBenefitUpdateSetting = () => ({ updateBenefitSetting });
