import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage } from '@/core/i18n/languages';
import type { ShoppingMallAdvert } from '@/core/network/answers/shoppingMall';
import { links } from '@/core/platform/links';
import { openUrl, showLinkError } from '@/core/utils/actions/links';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { isEmpty } from '@/core/utils/values';
import { generateTovikLink } from '@/features/notifications/data/makeLinks';
import { AdvertiseShoppingMallType } from '../constants/advertiseShoppingMall';
import { isWebAddress } from '../functions/shopLinks';

export const isShowShoppingMall = (advert: ShoppingMallAdvert | null | undefined) => !isEmpty(advert?.value_data);

/** A link that also signs the person in at the shop; empty if it can't be had. */
export const generateShoppingMallLink = (businessId?: string | null) =>
  generateTovikLink({
    qr_type: 'VIEW_BUSINESS',
    data: { id: businessId ?? undefined, lang: getCorrectLanguage() },
    need_short_link: false,
    need_fallback_link: true,
  });

async function openBusiness({ tovik_session_dynamic_link: known, value }: ShoppingMallAdvert): Promise<boolean> {
  if (known) return isWebAddress(known) && links.open(known);
  const page = links.reserve();
  showLoading();
  const link = await generateShoppingMallLink(value);
  hideLoading();
  if (isWebAddress(link)) return page.open(link);
  page.release();
  return false;
}

export async function openShoppingMall(advert: ShoppingMallAdvert | null | undefined): Promise<void> {
  if (!advert || !isShowShoppingMall(advert)) return;
  const { type, value } = advert;
  if (type === AdvertiseShoppingMallType.LINK) {
    return value && isWebAddress(value) ? openUrl(value) : showLinkError(value ?? '');
  }
  // Not by `openUrl`, whose alert would show the link, and with it the person's session.
  if (!(await openBusiness(advert))) showError(i18n.t('error_shopping_mall_open'));
}
