import { generateLink } from '@/core/utils/actions/makeLinks';
import { shareLink } from '@/core/utils/actions/shareLink';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';

/** Offers a link to the voucher to other apps. */
export const onShareVoucher = async (id: string): Promise<void> =>
  shareLink(await generateLink({ type: DynamicLinkType.VOUCHER, id }));
