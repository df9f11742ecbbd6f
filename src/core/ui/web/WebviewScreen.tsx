import { useRoute } from '@react-navigation/native';
import Download from 'lucide-react-native/icons/download';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, onGotoHome } from '@/core/navigation/navigation';
import { links } from '@/core/platform/links';
import { saveFileAskPermission } from '@/core/utils/saveFiles';
import { isUrl } from '@/core/utils/values';
import { MyHeader } from '../headers/MyHeader';
import { MySafeAreaView } from '../layout/containers';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { MyWebView } from './MyWebView';

interface WebviewParams {
  title?: string;
  url?: string;
  isShowDownload?: boolean;
  addViewPort?: boolean;
  needGotoHome?: boolean;
}

const BLANK = 'about:blank';
/** Links under this host open a place in the app. */
const LINK_HOST = process.env.EXPO_PUBLIC_DYNAMIC_LINK_HOST;

function staysInView({ url, mainDocumentURL }: { url: string; mainDocumentURL?: string }) {
  if (url.startsWith(BLANK) && mainDocumentURL?.startsWith(BLANK)) return true;
  if (!LINK_HOST || !url.startsWith(LINK_HOST)) return true;
  links.open(url).catch(() => {});
  return false;
}

/** A page of the web under the app's own header. */
export function WebviewScreen() {
  const { title, url, isShowDownload, addViewPort, needGotoHome } = (useRoute().params ?? {}) as WebviewParams;
  const { color } = useTheme();
  const { t } = useTranslation();
  const canDownload = isShowDownload && isUrl(url);
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={title}
        onLeftPress={needGotoHome ? onGotoHome : goBack}
        rightCustomComponent={canDownload ? <Download size={normalize(24)} color={color.interface[80]} /> : undefined}
        rightLabel={t('label_app_download')}
        onRightPress={() => saveFileAskPermission(url, undefined, title)}
      />
      <MyWebView url={url} title={title} addViewPort={addViewPort} onShouldStartLoadWithRequest={staysInView} />
    </MySafeAreaView>
  );
}
