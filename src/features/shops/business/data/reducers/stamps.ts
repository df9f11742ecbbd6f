import type { StampModel } from '@/core/network/answers/stamps';
import { getSortStampList } from '../../functions/stampOrder';
import type { BusinessState } from '../businessReducer';
import { putEntry, removeEntry, withPage, type OfBusinessId } from './lists';

export const stamps = {
  fetchAdminStampListSuccess(
    { stampList }: BusinessState,
    { payload }: OfBusinessId<{ isNeedClear: boolean; response?: readonly StampModel[] | null }>,
  ) {
    const { business_id, isNeedClear, response } = payload;
    if (!business_id || (!response?.length && !isNeedClear)) return;
    stampList[business_id] = getSortStampList(withPage(stampList[business_id], response ?? [], isNeedClear));
  },

  adminAddOrUpdateStampSuccess(
    { stampList }: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: StampModel }>,
  ) {
    if (!business_id) return;
    const listed = [...(stampList[business_id] ?? [])];
    putEntry(listed, response);
    stampList[business_id] = getSortStampList(listed);
  },

  adminDeleteStampSuccess(
    { stampList }: BusinessState,
    { payload: { business_id, stamp_id } }: OfBusinessId<{ stamp_id: string }>,
  ) {
    removeEntry(stampList[business_id ?? ''], stamp_id);
  },

  fetchAdminRewardSettingSuccess(
    { rewardSetting }: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response?: object | null }>,
  ) {
    if (business_id) rewardSetting[business_id] = { ...rewardSetting[business_id], ...response };
  },
};
