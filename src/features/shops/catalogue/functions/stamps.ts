import i18n from '@/core/i18n/i18n';
import type { StampModel, StampRewardModel } from '@/core/network/answers/stamps';
import { formatPrice } from '@/core/utils/number';
import { DiscountAmountType, RewardType, StampStatus } from '@/features/shops/business/constants/stamps';

type Stamp = Partial<StampModel> | null | undefined;

// --- The state of a card ---

export const isStampActiveByStatus = (status?: string | null) => status === StampStatus.ACTIVE;
export const isStampActive = (stamp: Stamp) => isStampActiveByStatus(stamp?.status);
export const isStampPending = (stamp: Stamp) => stamp?.status === StampStatus.PENDING;
export const isStampExpired = (stamp: Stamp) => stamp?.status === StampStatus.EXPIRED;

/** Only then can the owner switch it on and off. */
export const isCanOnOffActive = (stamp: Stamp) => isStampPending(stamp) || isStampActive(stamp);

export function getStampStatus(stamp: Stamp): string {
  if (!isCanOnOffActive(stamp)) return i18n.t('title_stamp_status_expired');
  if (!stamp?.is_active) return i18n.t('title_stamp_status_inactive');
  return i18n.t(isStampActive(stamp) ? 'title_stamp_status_active' : 'title_stamp_status_waiting');
}

/** A card that lies under a veil. So far, each one does that is shown so. */
export const getIsInActiveStamp = (_stamp: Stamp) => true;

// --- Its cells, counted from 1 ---

/** Whether the customer has collected this cell. */
export const isStampSelected = (index: number, collected?: number | null) => !!collected && index <= collected;

export const getRewardByIndex = (index: number, rewards?: readonly StampRewardModel[] | null) =>
  rewards?.find(({ tick_index }) => tick_index === index);

// --- Rewards ---

/** "10% off, up to ₩ 5,000", or the name of the gift. */
export function getRewardValue(reward: StampRewardModel): string {
  if (reward.reward_type === RewardType.GIFT) return reward.reward_name ?? '';
  if (reward.reward_type !== RewardType.VOUCHER) return '';
  const percent = reward.discount_percent ?? 0;
  if (reward.discount_amount_type === DiscountAmountType.UNLIMITED) {
    return i18n.t('title_voucher_create_discount_2').format(percent);
  }
  const most = formatPrice(reward.maximum_discount_amount, reward.currency ?? undefined);
  return i18n.t('title_voucher_create_discount_1').format(percent, most);
}
