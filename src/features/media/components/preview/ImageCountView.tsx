/*
 * Draws an outlined pill that shows an optional icon before a one-line title. The rows in
 * originRows.tsx use it as their button.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ButtonSize, Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite } from '@/core/ui/text/textVariants';

interface ImageCountViewProps {
  title: string;
  icon?: ReactNode;
  /**
   * Without it the pill is disabled, so it then works as a plain label.
   */
  onPress?: () => void;
}

/** A small pill on a dark ground. */
export const ImageCountView = ({ title, icon, onPress }: ImageCountViewProps) => (
  <MyTouchableOpacity disabled={!onPress} onPress={onPress} style={styles.pill}>
    {icon}
    <MyTextSmWhite numberOfLines={1}>{title}</MyTextSmWhite>
  </MyTouchableOpacity>
);

/**
 * The radius is half the fixed height, which makes both ends full half circles.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    height: ButtonSize.xs,
    paddingHorizontal: Spacing.sm,
    borderRadius: ButtonSize.xs / 2,
    borderWidth: 1,
    borderColor: '#FFFFFF99',
  },
});
