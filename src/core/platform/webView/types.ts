import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/**
 * An http(s) URL, or an HTML string, which is rendered without scripts and isolated from the app. `headers` are sent on
 * Android only.
 */
export type WebViewSource = { uri: string; headers?: Record<string, string> } | { html: string };

export interface WebViewProps {
  source: WebViewSource;
  /** Runs after each load of a URL source. Not in a browser, which can't inject into another site's page. */
  injectedJavaScript?: string;
  /** Called with each string that the page posts to the app. */
  onMessage?: (text: string) => void;
  onLoadStart?: () => void;
  onLoadEnd?: () => void;
  onError?: (description: string) => void;
  /** Return false to block a navigation. Never called in a browser. */
  onShouldStartLoadWithRequest?: (request: { url: string; mainDocumentURL?: string }) => boolean;
  /** Shown over the view while it loads. */
  renderLoading?: () => ReactNode;
  /** The view's name for screen readers. */
  title?: string;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}
