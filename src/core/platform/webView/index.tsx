import { StyleSheet, View } from 'react-native';
import { WebView as SystemWebView } from 'react-native-webview';
import { links } from '../links';
import { isWebAddress } from './address';
import type { WebViewProps } from './types';

/** The WebView's URL while it shows an HTML string or hasn't loaded anything. */
const BLANK = 'about:blank';

export function WebView({
  source,
  injectedJavaScript,
  onMessage,
  onLoadStart,
  onLoadEnd,
  onError,
  onShouldStartLoadWithRequest,
  renderLoading,
  title,
  style,
  containerStyle,
}: WebViewProps) {
  const isPage = 'uri' in source;
  const shown = isPage && !isWebAddress(source.uri) ? { html: '' } : source;
  return (
    <SystemWebView<object>
      source={shown}
      accessibilityLabel={title}
      style={style}
      containerStyle={containerStyle}
      // Allow all, so the callback below decides. The library opens URLs outside this list in the system.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={request =>
        // The caller's callback runs first, so that it can open tel: and mailto: links in the system.
        (onShouldStartLoadWithRequest?.(request) ?? true) &&
        (isWebAddress(request.url) || request.url.startsWith(BLANK))
      }
      // Without this handler, a link to a new window bypasses the check above and can open any scheme.
      onOpenWindow={({ nativeEvent: { targetUrl: url } }) => {
        if ((onShouldStartLoadWithRequest?.({ url }) ?? true) && isWebAddress(url)) void links.open(url);
      }}
      javaScriptEnabled={isPage}
      domStorageEnabled={isPage}
      thirdPartyCookiesEnabled={isPage}
      injectedJavaScript={isPage ? injectedJavaScript : undefined}
      allowFileAccess={false}
      allowFileAccessFromFileURLs={false}
      allowUniversalAccessFromFileURLs={false}
      mixedContentMode="never"
      cacheEnabled={false}
      cacheMode="LOAD_NO_CACHE"
      scalesPageToFit
      onMessage={isPage && onMessage ? ({ nativeEvent }) => onMessage(nativeEvent.data) : undefined}
      onLoadStart={onLoadStart}
      onLoadEnd={onLoadEnd}
      onError={({ nativeEvent }) => onError?.(nativeEvent.description)}
      startInLoadingState={renderLoading !== undefined}
      renderLoading={() => <View style={StyleSheet.absoluteFill}>{renderLoading?.()}</View>}
    />
  );
}
