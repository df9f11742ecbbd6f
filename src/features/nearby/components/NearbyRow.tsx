import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';

interface NearbyRowProps {
  /** What the row opens, for screen readers. */
  label: string;
  onPress: () => void;
  picture: Omit<ComponentProps<typeof MyAvatar>, 'size'>;
  texts: ReactNode;
  /** The button at the end. */
  children?: ReactNode;
}

/** The row's own button lies behind its content, which has buttons of its own. */
export const NearbyRow = ({ label, onPress, picture, texts, children }: NearbyRowProps) => (
  <View style={styles.row}>
    <MyPressable aria-label={label} onPress={onPress} style={StyleSheet.absoluteFill} />
    <View pointerEvents="none">
      <MyAvatar {...picture} size={normalize(48)} />
    </View>
    <View pointerEvents="box-none" style={styles.texts}>
      {texts}
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: normalize(70),
    paddingHorizontal: Spacing.md,
  },
  texts: { flex: 1, gap: Spacing.xxxs },
});
