import { shareLink } from '@/core/utils/actions/shareLink';
import { DynamicLinkType } from '@/features/notifications/constants/dynamicLinkType';
import { generateLink } from '@/features/notifications/data/makeLinks';

/** Offers a link to the voucher to other apps. */
export const onShareVoucher = async (id: string): Promise<void> =>
  shareLink(await generateLink({ type: DynamicLinkType.VOUCHER, id }));
