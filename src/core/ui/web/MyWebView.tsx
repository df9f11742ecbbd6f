import { useEffect, useState } from 'react';
import { getCorrectLanguage } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { headerConstants } from '@/core/network/requestHeaders';
import { WebView } from '@/core/platform/webView';
import type { WebViewProps, WebViewSource } from '@/core/platform/webView/types';
import { isDocument } from '@/core/utils/files';
import { getClientType } from '@/core/utils/identity';
import { useMultipleStateHook, ScreenStateType } from '../lists/screenStates';
import { Spinner } from '../modals/Spinner';
import { pageAddress, waitForDocument } from './pageAddress';

interface MyWebViewProps extends Omit<Partial<WebViewProps>, 'onMessage'> {
  /** A web address; any other text is drawn as HTML. */
  url?: string;
  /** Makes pages for large screens fit. */
  addViewPort?: boolean;
  onMessageData?: (text: string) => void;
}

const VIEWPORT_SCRIPT = `
  const viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1.0, maximum-scale=4.0, user-scalable=yes';
  document.head.appendChild(viewport);
  window.ReactNativeWebView.postMessage(document.baseURI);
  true;
`;

const isPage = (url?: string): url is string => Boolean(url?.startsWith('http'));

/** The address to show; empty until a document is ready. */
function usePageAddress(url: string) {
  const [full] = useState(() => pageAddress(url, Date.now()));
  const [isReady, setIsReady] = useState(!isDocument(url));
  useEffect(() => {
    if (isReady) return;
    waitForDocument(full).then(setIsReady, error => console.warn('The viewer of documents did not answer', error));
  }, [full, isReady]);
  return isReady ? full : '';
}

function useSource(url?: string): WebViewSource {
  const address = usePageAddress(url ?? '');
  if (!isPage(url)) return { html: url ?? '' };
  return {
    uri: address,
    headers: {
      [headerConstants.HEADER_CLIENT_LANGUAGE]: getCorrectLanguage(),
      [headerConstants.HEADER_CLIENT_TYPE]: getClientType(),
    },
  };
}

function Page({ url, addViewPort = true, onMessageData, ...props }: MyWebViewProps) {
  const { t } = useTranslation();
  const [attempt, setAttempt] = useState(0);
  const [failure, setFailure] = useState<string>();
  const source = useSource(url);
  const { renderByState } = useMultipleStateHook(() => {
    setFailure(undefined);
    setAttempt(attempt + 1);
  });
  const needsViewPort = addViewPort && !isDocument(url);
  if (failure) return renderByState({ type: ScreenStateType.ERROR, message: failure }, null);
  return (
    <WebView
      key={attempt}
      source={source}
      injectedJavaScript={needsViewPort ? VIEWPORT_SCRIPT : undefined}
      onMessage={onMessageData}
      onError={() => setFailure(t('error_webview_loading_page'))}
      renderLoading={() => <Spinner size="small" style={{ flex: 1 }} />}
      {...props}
    />
  );
}

/** A web page, a document or a text as HTML, inside the app. */
export const MyWebView = (props: MyWebViewProps) => <Page key={props.url} {...props} />;
