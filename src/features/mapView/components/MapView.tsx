/*
 * Puts the device's map on screen once its library has reached the `mapCode` store. `MapView` and
 * `MapPicture` start the load when they mount, while `MapMarkerView` just reads the store. Until
 * the library is there, `MapView` shows a waiting or a failed screen and answers its ref itself,
 * so that early camera moves shape the camera the map opens with.
 */
import { useImperativeHandle, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { getCurrentLanguage, localeOf } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapCamera, MapMarkerViewProps, MapPictureProps, MapViewProps } from '@/core/platform/map/types';
import { FailedScreen } from '@/core/ui/errors/FailedScreen';
import { loadMap, mapCode } from '../data/mapCode';
import { MapWaiting } from './MapWaiting';

/** The device's map. */
export function MapView({ ref, initialCamera, ...props }: Omit<MapViewProps, 'label' | 'language'>) {
  const { t } = useTranslation();
  const { value, hasFailed } = useStore(mapCode.state);
  /** Where it was told to go while its library was loading. */
  const [early, setEarly] = useState<Partial<MapCamera>>();
  useLayoutEffect(loadMap, []);
  // Moves are merged field by field, so a zoom followed by a place keeps both. Once `value` is
  // there this hook gets no ref, which leaves the ref to the library's map. React counts the ref
  // among the dependencies, so the change takes effect despite the empty list.
  useImperativeHandle(
    value ? undefined : ref,
    () => ({ moveCamera: camera => setEarly(last => ({ ...last, ...camera })) }),
    [],
  );

  if (value)
    return (
      <value.MapView
        {...props}
        ref={ref}
        initialCamera={{ ...initialCamera, ...early }}
        label={t('menu_bottom_tab_map')}
        language={localeOf(getCurrentLanguage())}
      />
    );
  if (hasFailed) return <FailedScreen text={t('msg_splash_network_error')} onRetry={loadMap} />;
  return <MapWaiting style={props.style} />;
}

/** Only inside a `MapView`. */
export function MapMarkerView(props: MapMarkerViewProps) {
  const { value } = useStore(mapCode.state);
  return value && <value.MapMarkerView {...props} />;
}

/** A still map that takes no touches. It stays empty until the map's library has arrived. */
export function MapPicture(props: Omit<MapPictureProps, 'language'>) {
  const { value } = useStore(mapCode.state);
  useLayoutEffect(loadMap, []);
  return value && <value.MapPicture {...props} language={localeOf(getCurrentLanguage())} />;
}
