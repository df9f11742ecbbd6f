/*
 * Draws a round button with three dots, placed over its parent's corner, and leaves the action to
 * the caller; the label names it for screen readers, as it has no text.
 */
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import { StyleSheet, View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';

/** Opens the menu of a picture or an album, from its upper right corner. */
export const MoreButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <MyTouchableOpacity aria-label={label} onPress={onPress} style={styles.corner}>
    <View style={styles.circle}>
      <EllipsisVertical size={normalize(16)} color="white" />
    </View>
  </MyTouchableOpacity>
);

/**
 * The padding belongs to the touchable, so presses just outside the circle count too.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 0, right: 0, padding: Spacing.xls },
  circle: {
    width: normalize(24),
    height: normalize(24),
    borderRadius: normalize(12),
    backgroundColor: 'rgba(0,0,0,0.4)',
    ...globalStyles.center,
  },
});
