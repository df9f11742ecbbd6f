import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage } from '@/core/i18n/languages';
import type { ShoppingMallAdvert } from '@/core/network/answers/shoppingMall';
import { links } from '@/core/platform/links';
import type { ReservedPage } from '@/core/platform/links/types';
import { openUrl, showLinkError } from '@/core/utils/actions/links';
import { generateTovikLink } from '@/core/utils/actions/makeLinks';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { isEmpty } from '@/core/utils/values';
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

/** Opens a link that signs the person in. `openUrl` can't: if it fails, it shows the link, and with it the session. */
export async function openShopLink(link: string, page: Pick<ReservedPage, 'open'> = links): Promise<void> {
  if (!isWebAddress(link) || !(await page.open(link))) showError(i18n.t('error_shopping_mall_open'));
}

async function openBusiness(id?: string | null): Promise<void> {
  const page = links.reserve();
  showLoading();
  const link = await generateShoppingMallLink(id);
  hideLoading();
  if (!isWebAddress(link)) page.release();
  await openShopLink(link, page);
}

export async function openShoppingMall(advert: ShoppingMallAdvert | null | undefined): Promise<void> {
  if (!advert || !isShowShoppingMall(advert)) return;
  const { type, value, tovik_session_dynamic_link: known } = advert;
  if (type === AdvertiseShoppingMallType.LINK) {
    return value && isWebAddress(value) ? openUrl(value) : showLinkError(value ?? '');
  }
  await (known ? openShopLink(known) : openBusiness(value));
}
