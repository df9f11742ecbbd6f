import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/**
 * A page by its address, http or https only, or a text drawn as HTML: without scripts and apart from the app.
 * The headers go out on Android alone; a browser sends its own.
 */
export type WebViewSource = { uri: string; headers?: Record<string, string> } | { html: string };

export interface WebViewProps {
  source: WebViewSource;
  /** Runs after each load of a page that comes by its address. A browser lets no page into another site's. */
  injectedJavaScript?: string;
  /** Texts that the page posts to the app. */
  onMessage?: (text: string) => void;
  onLoadStart?: () => void;
  onLoadEnd?: () => void;
  onError?: (description: string) => void;
  /** Whether the view may go to an address that the page asks for. A browser doesn't ask. */
  onShouldStartLoadWithRequest?: (request: { url: string; mainDocumentURL?: string }) => boolean;
  /** Shown over the view while it loads. */
  renderLoading?: () => ReactNode;
  /** The view's name for screen readers. */
  title?: string;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}
