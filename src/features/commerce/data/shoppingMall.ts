import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage } from '@/core/i18n/languages';
import { openUrl } from '@/core/utils/actions/links';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { isEmpty } from '@/core/utils/values';
import { generateTovikLink } from '@/features/notifications/data/makeLinks';

/** The shop that a person or a chat shows: a link of any kind, or a business that the server makes a link for. */
export interface ShoppingMallAdvert {
  type?: 'LINK' | 'TOVIK_BUSINESS' | (string & {});
  /** The link, or the id of the business. */
  value?: string;
  value_data?: unknown;
  tovik_session_dynamic_link?: string;
}

export const isShowShoppingMall = (advert: ShoppingMallAdvert | null | undefined) => !isEmpty(advert?.value_data);

export const generateShoppingMallLink = (businessId?: string) =>
  generateTovikLink({
    qr_type: 'VIEW_BUSINESS',
    data: { id: businessId, lang: getCorrectLanguage() },
    need_short_link: false,
    need_fallback_link: true,
  });

export async function openShoppingMall(advert: ShoppingMallAdvert | null | undefined): Promise<void> {
  if (!advert || !isShowShoppingMall(advert)) return;
  const known = advert.type === 'LINK' ? advert.value : advert.tovik_session_dynamic_link;
  if (known || advert.type === 'LINK') return openUrl(known ?? '');

  showLoading();
  const link = await generateShoppingMallLink(advert.value);
  hideLoading();
  if (link) await openUrl(link);
  else showError(i18n.t('error_shopping_mall_open'));
}
