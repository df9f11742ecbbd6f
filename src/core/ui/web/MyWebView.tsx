/*
 * Shows a web address, a document or plain text in a WebView. The address is fixed when the page
 * mounts; on native, a document then waits until the online viewer has it, and only after that is
 * the WebView rendered. A failed wait and a failed load both lead to the same error state, and
 * leaving it starts a new attempt. State never carries over to other content, because a changed
 * `url` or `source` mounts a new `Page`.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { getCorrectLanguage } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { headerConstants } from '@/core/network/requestHeaders';
import { links } from '@/core/platform/links';
import { WebView } from '@/core/platform/webView';
import { isWebAddress } from '@/core/platform/webView/address';
import type { WebViewProps, WebViewSource } from '@/core/platform/webView/types';
import { isDocument } from '@/core/utils/files/kinds';
import { getClientType } from '@/core/utils/identity';
import { Platform } from '@/core/utils/platformInfo';
import { MyContainerCenter } from '../layout/containers';
import { ScreenStateType, useMultipleStateHook } from '../lists/screenStates';
import { Spinner } from '../modals/Spinner';
import { linkPlace } from './linkPlace';
import { OpenOutside } from './OpenOutside';
import { pageAddress } from './pageAddress';
import { textPage } from './textPage';
import { waitForDocument } from './waitForDocument';

interface MyWebViewProps extends Omit<Partial<WebViewProps>, 'onMessage'> {
  /** A web URL; any other string is shown as plain text. Pass HTML as `source`. */
  url?: string;
  /** Injects a viewport tag, so that desktop pages fit the screen. */
  addViewPort?: boolean;
  /**
   * Also receives the page's base address when the default viewport script runs, since that script
   * posts it.
   */
  onMessageData?: (text: string) => void;
}

const VIEWPORT = 'width=device-width, initial-scale=1.0, maximum-scale=4.0, user-scalable=yes';
const VIEWPORT_TAG = `<meta name="viewport" content="${VIEWPORT}">`;
/**
 * Ends with `true` because the WebView library expects an injected script to end in a simple
 * value.
 */
const VIEWPORT_SCRIPT = `
  const viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = '${VIEWPORT}';
  document.head.appendChild(viewport);
  window.ReactNativeWebView.postMessage(document.baseURI);
  true;
`;

/**
 * Returning false stops the navigation in the view. A `tel:` link is handed to the system and the
 * page stays as it is; a link that belongs nowhere is just dropped.
 */
function mayOpen({ url }: { url: string }) {
  const place = linkPlace(url, process.env.EXPO_PUBLIC_DYNAMIC_LINK_HOST);
  if (place === 'system') void links.open(url);
  return place === 'view';
}

const Loading = () => (
  <MyContainerCenter>
    <Spinner size="small" />
  </MyContainerCenter>
);

/** Shown instead of the document until the online viewer has processed it. */
function DocumentWait({ address, onEnd }: { address: string; onEnd: (isReady: boolean) => void }) {
  // The parent passes a new function on each render. Through the effect event the latest one is
  // called without restarting the polling.
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    const screen = new AbortController();
    const settle = (isReady: boolean) => {
      // After unmounting, the aborted wait still settles, and without this check it would be
      // reported as a failure.
      if (!screen.signal.aborted) end(isReady);
    };
    // A rejected request, as when offline, counts as a document that isn't ready.
    waitForDocument(address, screen.signal).then(settle, () => settle(false));
    return () => screen.abort();
  }, [address]);
  return <Loading />;
}

/**
 * Tests `url` and not `address`, because the address of a plain text has had a query added and is
 * of no use.
 */
function sourceOf(url: string, address: string): WebViewSource {
  if (!isWebAddress(url)) return { html: textPage(url) };
  return {
    uri: address,
    headers: {
      [headerConstants.HEADER_CLIENT_LANGUAGE]: getCorrectLanguage(),
      [headerConstants.HEADER_CLIENT_TYPE]: getClientType(),
    },
  };
}

/**
 * The remaining `props` are spread last on the WebView, so a caller's `onError` or
 * `onShouldStartLoadWithRequest` replaces the one set here.
 */
function Page({ url = '', source, addViewPort = true, onMessageData, injectedJavaScript, ...props }: MyWebViewProps) {
  const { t } = useTranslation();
  // Computed once, because a new time on each render would change the address and load the page
  // again.
  const [address] = useState(() => pageAddress(url, Date.now()));
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  const isViewed = isWebAddress(url) && isDocument(url);
  // A browser can't poll the viewer across origins, so there it is shown immediately.
  const [isReady, setIsReady] = useState(!Platform.isNative || !isViewed);
  // `isReady` is left alone: after a failed wait the polling starts over, after a failed load the
  // new key mounts a fresh WebView.
  const { renderByState } = useMultipleStateHook(() => {
    setHasFailed(false);
    setAttempt(attempt + 1);
  });
  if (hasFailed) {
    return renderByState({ type: ScreenStateType.ERROR, message: t('error_webview_loading_page') }, null);
  }
  if (!isReady) {
    const end = (isThere: boolean) => (isThere ? setIsReady(true) : setHasFailed(true));
    return <DocumentWait address={address} onEnd={end} />;
  }
  const needsViewPort = addViewPort && !isViewed;
  // A given `source` wins over `url`.
  const shown = source ?? sourceOf(url, address);
  return (
    <>
      <WebView
        key={attempt}
        source={'html' in shown && needsViewPort ? { html: VIEWPORT_TAG + shown.html } : shown}
        injectedJavaScript={injectedJavaScript ?? (needsViewPort ? VIEWPORT_SCRIPT : undefined)}
        onMessage={onMessageData}
        onError={() => setHasFailed(true)}
        onShouldStartLoadWithRequest={mayOpen}
        renderLoading={Loading}
        {...props}
      />
      {'uri' in shown && <OpenOutside address={shown.uri} />}
    </>
  );
}

/** Shows a web page, a document or a text. It remounts only when `url` or `source` changes by value. */
export const MyWebView = (props: MyWebViewProps) => <Page key={JSON.stringify([props.url, props.source])} {...props} />;
