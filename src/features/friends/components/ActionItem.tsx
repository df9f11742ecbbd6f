/*
 * Draws an icon with an optional count above an optional title. The same content goes into one of
 * two shells: a touchable one when a press handler is given, a plain view otherwise. With flex of
 * 1 in both, cells laid side by side in a row share its width equally.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { formatNumber } from '@/core/utils/number';

interface ActionItemProps {
  icon: ReactNode;
  /**
   * An empty string is treated like a missing title, so no blank line of text is drawn.
   */
  title?: string;
  /**
   * Zero is shown as a number; leaving the count undefined is what removes the line.
   */
  count?: number;
  titleStyle?: StyleProp<TextStyle>;
  /** Without one, the cell is only there to be read. */
  onPress?: () => void;
}

/** A cell of a person's actions and counts. */
export function ActionItem({ icon, title, count, titleStyle, onPress }: ActionItemProps) {
  const content = (
    <>
      {icon}
      <View style={styles.texts}>
        {count !== undefined && <MyTextBold>{formatNumber(count)}</MyTextBold>}
        {title ? (
          <MyTextXsGray numberOfLines={2} style={titleStyle}>
            {title}
          </MyTextXsGray>
        ) : null}
      </View>
    </>
  );
  if (!onPress) return <View style={styles.item}>{content}</View>;
  return (
    <MyTouchableOpacity style={styles.item} onPress={onPress}>
      {content}
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  item: {
    flex: 1,
    minHeight: normalize(60),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  texts: { flexShrink: 1 },
});
