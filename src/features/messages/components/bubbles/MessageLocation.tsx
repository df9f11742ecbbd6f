import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { tryDecode } from '@/core/network/shapes';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openGoogleMaps } from '@/core/utils/actions/links';
import { MapPreview } from '@/features/mapView/components/MapPreview';
import { Location } from '../../functions/contentShapes';
import { BubblePressable } from '../BubblePressable';
import type { RowProps } from '../rowProps';

/** A point on the map. A tap opens it in a map service. */
export function MessageLocation({ message, isMySide }: RowProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { latitude, longitude } = tryDecode(Location, message.content.location) ?? {};
  const ink = isMySide ? color.text[0] : color.text[100];
  return (
    <BubblePressable
      message={message}
      onPress={() => void openGoogleMaps(latitude, longitude)}
      style={[styles.card, { backgroundColor: isMySide ? color.primary : color.primaryContrast }]}
    >
      <View aria-hidden pointerEvents="none" style={styles.map}>
        {typeof latitude === 'number' && typeof longitude === 'number' ? (
          <MapPreview latitude={latitude} longitude={longitude} style={styles.map} />
        ) : (
          <ErrorImageDefault />
        )}
      </View>
      <View style={styles.caption}>
        <MapPin size={normalize(16)} color={ink} />
        <MyTextMediumSm style={{ color: ink }}>{t('title_my_location')}</MyTextMediumSm>
      </View>
    </BubblePressable>
  );
}

const styles = StyleSheet.create({
  card: { minWidth: normalize(230), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  map: { height: normalize(160) },
  caption: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
  },
});
