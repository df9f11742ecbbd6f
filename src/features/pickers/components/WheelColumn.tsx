import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { WHEEL_ROW_HEIGHT } from './LabelWheel';

/** Holds a wheel, and frames its middle row with a band of this width. */
export function WheelColumn({ bandWidth, children }: { bandWidth: number; children: ReactNode }) {
  const { color } = useTheme();
  return (
    <View style={styles.column}>
      <View style={[styles.band, { width: bandWidth, borderColor: color.interface[40] }]} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, justifyContent: 'center' },
  band: {
    position: 'absolute',
    alignSelf: 'center',
    height: WHEEL_ROW_HEIGHT,
    borderTopWidth: normalize(1),
    borderBottomWidth: normalize(1),
    borderRadius: 5,
  },
});
