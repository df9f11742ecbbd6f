import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { extractPathData } from '@/core/utils/appLinks/pathData';
import { dynamicControl } from './dynamicControl';

/** The operator's address for support is a link to a chat, or else a page to read. */
export async function openSupportLink(link: string, needsLoading: boolean) {
  if (extractPathData(link).type) await dynamicControl(link, needsLoading);
  else navigate(ScreenConstant.WEBVIEW, { title: i18n.t('title_setting_support_center'), url: link });
}
