'use dom';

import { useEffect, useEffectEvent, useRef } from 'react';
import { BrowserMap } from './BrowserMap';
import type { MapCamera, MapHandle, MapViewport, MapViewProps } from './types';

export interface CameraOrder {
  camera: Partial<MapCamera>;
  milliseconds?: number;
  /** Rises with each order, so that the same one can be given twice. */
  turn: number;
}

interface PageMapProps extends Omit<MapViewProps, 'ref' | 'children' | 'style' | 'onMove' | 'onSettle' | 'onDrag'> {
  /** Settings of the web view. */
  dom: { style: object; scrollEnabled: boolean; overScrollMode: 'never'; useExpoDOMWebView: false };
  order?: CameraOrder;
  onMove: (viewport: MapViewport) => Promise<void>;
  onSettle: (viewport: MapViewport) => Promise<void>;
  onDrag: () => Promise<void>;
}

/** The browser's map in a page of its own, on an Android phone. */
export default function PageMap({ order, onMove, onSettle, onDrag, ...props }: PageMapProps) {
  const map = useRef<MapHandle>(null);
  const obey = useEffectEvent(() => order && map.current?.moveCamera(order.camera, order.milliseconds));
  const turn = order?.turn;
  useEffect(() => void (turn && obey()), [turn]);
  return (
    <BrowserMap
      {...props}
      ref={map}
      onMove={viewport => void onMove(viewport)}
      onSettle={viewport => void onSettle(viewport)}
      onDrag={() => void onDrag()}
      style={{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 }}
    />
  );
}
