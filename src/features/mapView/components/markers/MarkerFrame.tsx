/*
 * Holds the look that several markers share: a white rounded frame, a count badge, and the cluster
 * picture built from both. The badge is positioned absolutely, so it goes by the view that
 * surrounds it, and its owner has to leave room there.
 */
import Users from 'lucide-react-native/icons/users-round';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { formatNumber } from '@/core/utils/number';

const ACCENT = '#8653F5';

/** How many things a cluster holds. */
export function CountBadge({ count, size, style }: { count: number; size?: number; style?: StyleProp<ViewStyle> }) {
  // Without `size` the list holds `false`, which React Native skips, so the text variant keeps its
  // own font size.
  return (
    <View style={[styles.badge, style]}>
      <MyTextMediumXs autolink={false} style={[styles.count, size !== undefined && { fontSize: size }]}>
        {formatNumber(count)}
      </MyTextMediumXs>
    </View>
  );
}

/** The look of people and cards that stand close together. */
export function ClusterFrame({ count }: { count: number }) {
  return (
    <View style={styles.area}>
      <MarkerFrame>
        <Users size={normalize(28)} color={ACCENT} />
      </MarkerFrame>
      <CountBadge count={count} size={normalize(14)} style={styles.shifted} />
    </View>
  );
}

/**
 * The size is a minimum: an icon sits in a frame of 48, while a picture of 48 widens it by the
 * border.
 */
export const MarkerFrame = ({ children }: { children: ReactNode }) => <View style={styles.frame}>{children}</View>;

/**
 * `area` sets the frame 10 in from the edge, and the badge, 24 high, starts at the edge itself, so
 * it covers the upper 14 of the frame, before `normalize`. Its minimum width equals its height: a
 * short count gives a circle, a long one a pill.
 */
const styles = StyleSheet.create({
  area: { ...globalStyles.center, padding: normalize(10) },
  frame: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    minWidth: normalize(48),
    minHeight: normalize(48),
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: normalize(16),
    backgroundColor: 'white',
  },
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: normalize(24),
    height: normalize(24),
    paddingHorizontal: Spacing.xls,
    borderRadius: normalize(12),
    borderWidth: normalize(1.5),
    borderColor: 'white',
    backgroundColor: ACCENT,
  },
  shifted: { right: normalize(8) },
  count: { color: 'white' },
});
