'use dom';

// oxlint-disable-next-line no-restricted-imports -- the handle of a page in a web view is part of the page
import { useDOMImperativeHandle } from 'expo/dom';
import { useEffect, useEffectEvent, useRef, type Ref } from 'react';
import { CanvasContainer } from './CanvasContainer';
import type { CanvasContainerProps, CanvasHandle } from './canvasTypes';

/** The library's own types take any JSON. */
type AnyHandle = Parameters<typeof useDOMImperativeHandle>;

interface CanvasPageProps extends Omit<CanvasContainerProps, 'ref'> {
  ref: Ref<CanvasHandle>;
  /** Settings of the web view. */
  dom: {
    style: object;
    scrollEnabled: boolean;
    overScrollMode: 'never';
    textZoom: number;
    useExpoDOMWebView: false;
    onRenderProcessGone: () => void;
  };
  /** The canvas is blank and waits for the sketch. Called again after the system has killed and reloaded the page. */
  onReady: () => Promise<void>;
}

/** The canvas: part of the page in a browser, and a page of its own on a phone. */
export default function CanvasPage({ ref, dom: _dom, onReady, ...props }: CanvasPageProps) {
  const canvas = useRef<CanvasHandle>(null);
  useDOMImperativeHandle(
    ref as AnyHandle[0],
    (() => ({
      show: (changes, isWhole) => canvas.current?.show(changes, isWhole),
      addPicture: (uri, address) => canvas.current?.addPicture(uri, address),
      takePicture: request => canvas.current?.takePicture(request),
    })) satisfies () => CanvasHandle as unknown as AnyHandle[1],
    [],
  );
  // After the handle has been announced, or the app couldn't call it yet.
  const report = useEffectEvent(onReady);
  useEffect(() => void report(), []);
  return <CanvasContainer ref={canvas} {...props} />;
}
