import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PointPack } from '@/core/network/answers/wallet';
import { useBusinessTopUpPoints } from './useBusinessTopUpPoints';

/** Buys a pack for a business. It is paid on a page of the back-end's. */
export function useBusinessDeposit(businessId?: string) {
  const { t } = useTranslation();
  const { requestAdminTopUpsPoints } = useBusinessTopUpPoints(answer => {
    const url = answer?.payment_data;
    if (url) navigate(ScreenConstant.WEBVIEW, { title: t('title_wallet_topup'), url });
  });
  return {
    requestDeposit: ({ amount }: PointPack) => requestAdminTopUpsPoints({ business_id: businessId, amount }),
  };
}
