import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { getCurrentLanguage, localeOf } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapMarkerViewProps, MapPictureProps, MapService, MapViewProps } from '@/core/platform/map/types';
import { FailedScreen } from '@/core/ui/errors/FailedScreen';
import { Spinner } from '@/core/ui/modals/Spinner';
import { laterCode } from '@/core/utils/laterCode';

const code = laterCode((): Promise<MapService> => import('@/core/platform/map'));
const load = () => void code.load().catch(error => console.warn('CheckCode: the map could not be loaded', error));

/** The device's map. Its library is downloaded when the first map opens. */
export function MapView(props: Omit<MapViewProps, 'label' | 'language'>) {
  const { t } = useTranslation();
  const { value, hasFailed } = useStore(code.state);
  useLayoutEffect(load, []);

  if (value)
    return <value.MapView {...props} label={t('menu_bottom_tab_map')} language={localeOf(getCurrentLanguage())} />;
  if (hasFailed) return <FailedScreen text={t('msg_splash_network_error')} onRetry={load} />;
  return (
    <View style={[styles.waiting, props.style]}>
      <Spinner />
    </View>
  );
}

/** Only inside a `MapView`. */
export function MapMarkerView(props: MapMarkerViewProps) {
  const { value } = useStore(code.state);
  return value && <value.MapMarkerView {...props} />;
}

/** A still map that takes no touches. It stays empty until the map's library has arrived. */
export function MapPicture(props: Omit<MapPictureProps, 'language'>) {
  const { value } = useStore(code.state);
  useLayoutEffect(load, []);
  return value && <value.MapPicture {...props} language={localeOf(getCurrentLanguage())} />;
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#F7F5EC' },
});
