import i18n from '@/core/i18n/i18n';
import { tokenHandOver } from '@/core/platform/tokenHandOver';
import { store } from '@/core/store/store';
import { showMyAlert } from '@/core/utils/feedback';
import { loginTovik } from './accountActions';

/** Signs in as whoever is signed in to the other app on this device. The login form has no button for it yet. */
export async function onLoginTovik() {
  const token = await tokenHandOver.getTokenTovik().catch(() => undefined);
  if (token) {
    store.dispatch(loginTovik({ token, device_name: 'd' }));
    return;
  }
  showMyAlert({
    title: i18n.t('title_login_compoent_wraning_login_tovik'),
    message: i18n.t('title_login_compoent_content_wraning_tovik'),
    buttons: [{ text: i18n.t('btn_app_got_it') }],
  });
}
