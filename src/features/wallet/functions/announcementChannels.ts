import type { AnnouncementChannel } from '@/core/network/answers/wallet';
import { getInt } from '@/core/utils/values';
import { AnnouncementChannelType } from '../constants/announcementChannels';

const order: readonly string[] = Object.values(AnnouncementChannelType);

/** The selection after a press, in the order of the channel types. */
export const toggleChannel = (selected: readonly string[], type: string): string[] =>
  [...selected.filter(one => one !== type), ...(selected.includes(type) ? [] : [type])].sort(
    (one, other) => order.indexOf(one) - order.indexOf(other),
  );

/** The paid channel also needs points. */
export const canChooseChannel = ({ type, is_active }: AnnouncementChannel, balance: unknown): boolean =>
  type === AnnouncementChannelType.KAKAO_TALK && getInt(balance) <= 0 ? false : Boolean(is_active);

export const isFree = ({ fee }: AnnouncementChannel) => (fee ?? 0) <= 0;
