/*
 * Shows the address of a post and its end date, each on a line with an icon, and leaves out
 * whichever is missing.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import type { MapPost } from '@/core/network/answers/map';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { formatDateMMDDYYYY } from '@/core/utils/dates';

interface StickerMoreInfoProps {
  /**
   * The short address is preferred. The name takes its place only when that is null or undefined,
   * so an empty short address would not be replaced.
   */
  address?: MapPost['address'];
  endDate?: MapPost['end_date'];
  style?: StyleProp<ViewStyle>;
}

const icon = { size: normalize(16), color: '#858585' };

/** Where and until when a tagged post holds. */
export function StickerMoreInfo({ address, endDate, style }: StickerMoreInfoProps) {
  // An empty view would still take up a gap in the column of the full post, so nothing is rendered
  // when both are missing.
  if (!address && !endDate) return null;
  return (
    <View style={[styles.lines, style]}>
      {address && (
        <View style={styles.line}>
          <MapPin {...icon} />
          <MyTextXs autolink={false} numberOfLines={2} style={styles.text}>
            {address.short_address ?? address.name}
          </MyTextXs>
        </View>
      )}
      {endDate && (
        <View style={styles.line}>
          <CalendarDays {...icon} />
          <MyTextXs>{formatDateMMDDYYYY(endDate)}</MyTextXs>
        </View>
      )}
    </View>
  );
}

/**
 * Shrinking keeps a long address inside the row beside its icon, where it wraps to a second line
 * before it is cut.
 */
const styles = StyleSheet.create({
  lines: { gap: Spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  text: { flexShrink: 1 },
});
