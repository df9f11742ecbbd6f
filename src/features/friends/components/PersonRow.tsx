import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';

interface PersonRowProps {
  picture: ComponentProps<typeof MyAvatar>['source'];
  /** Stands on the picture's lower corner, and may be a button of its own. */
  mark?: ReactNode;
  /** The name and what stands below it. */
  texts: ReactNode;
  /** Opens the person. */
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** The buttons beside the person. */
  children?: ReactNode;
}

const AVATAR = normalize(48);

/** Somebody in a list of people, with what can be done at once. */
export const PersonRow = ({ picture, mark, texts, onPress, style, children }: PersonRowProps) => (
  <View style={[styles.row, style]}>
    <MyTouchableOpacity style={styles.person} onPress={onPress}>
      <MyAvatar source={picture} size={AVATAR} />
      <View style={globalStyles.fill}>{texts}</View>
    </MyTouchableOpacity>
    {mark && (
      <View pointerEvents="box-none" style={styles.corner}>
        {mark}
      </View>
    )}
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    minHeight: normalize(70),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    paddingHorizontal: Spacing.md,
  },
  person: {
    flex: 1,
    minHeight: normalize(70),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingVertical: Spacing.xxs,
  },
  corner: {
    position: 'absolute',
    start: Spacing.md,
    width: AVATAR + normalize(4),
    height: AVATAR + normalize(4),
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
  },
});
