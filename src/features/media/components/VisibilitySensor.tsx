import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import type { ViewProps } from 'react-native';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { isDeepEqual } from '@/core/utils/values';
import { isInViewPort, type Rectangle } from '../functions/visibility';
import { useColumnLeft } from '../hooks/useColumnLeft';

const MEASURE_INTERVAL = 1000;
const NOWHERE: Rectangle = { rectTop: 0, rectBottom: 0, rectWidth: 0 };

interface VisibilitySensorProps extends ViewProps {
  /** Called at mount, and whenever the view has moved, also if the answer is the same as before. */
  onChange: (isVisible: boolean) => void;
}

/** Tells whether its view is the page that a horizontal pager shows. */
export function VisibilitySensor({ onChange, ...props }: VisibilitySensorProps) {
  const view = useRef<View>(null);
  const [rectangle, setRectangle] = useState(NOWHERE);
  const { width: windowWidth } = useWindowInfo();
  const columnLeft = useColumnLeft();

  const measure = useEffectEvent(() => {
    // Not `measure`: in a browser it ignores the transforms that move a pager's pages.
    const box = view.current?.getBoundingClientRect();
    if (!box) return;
    const measured = { rectTop: box.top, rectBottom: box.bottom, rectWidth: box.right - columnLeft };
    setRectangle(known => (isDeepEqual(known, measured) ? known : measured));
  });
  const report = useEffectEvent((measured: Rectangle) => onChange(isInViewPort(measured, windowWidth)));
  useEffect(() => {
    report(rectangle);
    const watcher = setInterval(measure, MEASURE_INTERVAL);
    return () => clearInterval(watcher);
  }, [rectangle]);

  return <View {...props} ref={view} collapsable={false} />;
}
