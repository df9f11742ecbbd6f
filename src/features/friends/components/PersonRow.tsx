import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';

interface PersonRowProps {
  picture: ComponentProps<typeof MyAvatar>['source'];
  /** The name and what stands below it. */
  texts: ReactNode;
  /** Opens the person. */
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** The buttons beside the person. */
  children: ReactNode;
}

/** Somebody in a list of friends or contacts, with what can be done at once. */
export const PersonRow = ({ picture, texts, onPress, style, children }: PersonRowProps) => (
  <View style={[styles.row, style]}>
    <MyTouchableOpacity style={styles.person} onPress={onPress}>
      <MyAvatar source={picture} size={normalize(48)} />
      <View style={globalStyles.fill}>{texts}</View>
    </MyTouchableOpacity>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    height: normalize(70),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
  },
  person: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
});
