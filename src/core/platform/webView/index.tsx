import { StyleSheet, View } from 'react-native';
import { WebView as SystemWebView } from 'react-native-webview';
import { links } from '../links';
import { isWebAddress } from './address';
import type { WebViewProps } from './types';

/** Where the view stands while it shows a text, or nothing yet. */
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
      // Everything passes through the question below; what isn't on this list, the library hands to the system.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={request =>
        // Asked first: whoever shows the page hands calls and mails to the system.
        (onShouldStartLoadWithRequest?.(request) ?? true) &&
        (isWebAddress(request.url) || request.url.startsWith(BLANK))
      }
      // Without a listener, a link to a new window passes by that question and opens an address of any kind.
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
