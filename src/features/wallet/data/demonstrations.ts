import i18n from '@/core/i18n/i18n';
import type { PurchaseStoreOptions } from '@/core/platform/purchases/types';
import { hideLoading, showMyAlert } from '@/core/utils/feedback';

/** The loading overlay would lie over the question. */
const ask = (title: string, message: string, accept: string) =>
  new Promise<boolean>(resolve => {
    hideLoading();
    showMyAlert({
      title,
      message,
      buttons: [
        { text: i18n.t('btn_app_cancel'), style: 'cancel' },
        { text: accept, onPress: () => resolve(true) },
      ],
      // Also runs before a button's own handler.
      onCloseCallback: () => queueMicrotask(() => resolve(false)),
    });
  });

/** Stands for the store's own dialog in a browser, which has no store. Resolves to whether to buy. */
export const playStore: PurchaseStoreOptions['demonstrate'] = ({ price }) =>
  ask(
    i18n.t('title_demonstration_store'),
    i18n.t('msg_demonstration_store').format(price),
    i18n.t('btn_wallet_top_up'),
  );

/** Stands for an advertisement. Resolves to whether it was watched to its end. */
export const playAd = () =>
  ask(i18n.t('title_demonstration_ad'), i18n.t('msg_demonstration_ad'), i18n.t('btn_demonstration_ad_watched'));
