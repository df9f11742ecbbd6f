/*
 * Shows a web page below a header with a back button and, on request, a download button. The
 * route's parameters control it all: `title` names the page, the web view and the saved file, and
 * `needGotoHome` swaps the header's back action.
 */
import Download from 'lucide-react-native/icons/download';
import { useTranslation } from '@/core/i18n/useTranslation';
import { leaveForHome } from '@/core/navigation/formPages';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { saveFileAskPermission } from '@/core/utils/actions/saveFiles';
import { isUrl } from '@/core/utils/values';
import { MyHeader } from '../headers/MyHeader';
import { MySafeAreaView } from '../layout/containers';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { MyWebView } from '../web/MyWebView';

interface WebviewParams {
  /** Also the name under which the page's file is saved. */
  title?: string;
  url?: string;
  /**
   * Not enough by itself: the button also needs a `url` that `isUrl` accepts.
   */
  isShowDownload?: boolean;
  addViewPort?: boolean;
  /** Back leads to the chats, not to the screen before. */
  needGotoHome?: boolean;
}

/**
 * Merges the parameters into the shared route types, so `useRouteParams` knows them for this
 * screen.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.WEBVIEW]: WebviewParams;
  }
}

/** A page of the web under the app's own header. */
export function WebviewScreen() {
  const { title, url, isShowDownload, addViewPort, needGotoHome } = useRouteParams(ScreenConstant.WEBVIEW);
  const { color } = useTheme();
  const { t } = useTranslation();
  // The download starts from `url` itself, not from the page the user may have moved on to inside
  // the web view. `void` drops the promise, so the header doesn't wait for the file to be saved.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={title}
        onLeftPress={needGotoHome ? leaveForHome : goBack}
        hideRightComponent={!isShowDownload || !isUrl(url)}
        rightCustomComponent={<Download size={normalize(24)} color={color.interface[80]} />}
        rightLabel={t('label_app_download')}
        onRightPress={() => void saveFileAskPermission(url, undefined, title)}
      />
      <MyWebView url={url} title={title} addViewPort={addViewPort} />
    </MySafeAreaView>
  );
}
