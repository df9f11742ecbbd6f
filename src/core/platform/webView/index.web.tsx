/*
 * Renders web content in a sandboxed iframe. `WebView` turns the source into frame content, and
 * `Frame` shows it, passes on the iframe's messages and covers it with the loading view until it
 * has loaded.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { frameContent } from './frameContent';
import type { WebViewProps } from './types';

export function WebView(props: WebViewProps) {
  const content = frameContent(props.source, window.location.origin);
  // A changed address or HTML string changes the key and remounts the frame, so `isLoading` is
  // true again and `onLoadStart` is called anew.
  return <Frame key={content.src ?? content.srcDoc} {...props} content={content} />;
}

interface FrameProps extends WebViewProps {
  content: ReturnType<typeof frameContent>;
}

function Frame({
  content,
  onMessage,
  onLoadStart,
  onLoadEnd,
  renderLoading,
  title,
  style,
  containerStyle,
}: FrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoading, setIsLoading] = useState(true);

  const start = useEffectEvent(() => onLoadStart?.());
  const receive = useEffectEvent(({ source, data }: MessageEvent) => {
    // Other windows can post here too, so the sender is compared with the iframe. The origin
    // wouldn't identify it: without `allow-same-origin` it is "null".
    if (source === frame.current?.contentWindow && typeof data === 'string') onMessage?.(data);
  });
  // Subscribes once per mount; the effect events still call the latest callbacks.
  useEffect(() => {
    start();
    const listen = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  // Following a link inside the frame fires `load` again, so `onLoadEnd` can be called more often
  // than `onLoadStart`.
  const onLoad = () => {
    setIsLoading(false);
    onLoadEnd?.();
  };
  return (
    <View style={[styles.container, containerStyle, style]}>
      <iframe
        ref={frame}
        title={title}
        src={content.src}
        srcDoc={content.srcDoc}
        sandbox={content.sandbox}
        style={frameStyle}
        onLoad={onLoad}
      />
      {renderLoading && isLoading && <View style={styles.loading}>{renderLoading()}</View>}
    </View>
  );
}

const frameStyle = { border: 0, width: '100%', height: '100%', flex: 1 };

/**
 * `pointerEvents: 'none'` lets clicks through the loading view to the page below.
 */
const styles = StyleSheet.create({
  container: { flex: 1, overflow: 'hidden' },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
