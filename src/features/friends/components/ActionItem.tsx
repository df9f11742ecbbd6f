import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { formatNumber } from '@/core/utils/number';

interface ActionItemProps {
  icon: ReactNode;
  title: string;
  count: number;
  titleStyle?: StyleProp<TextStyle>;
  /** Without one, the count is only there to be read. */
  onPress?: () => void;
}

/** A count with what it counts. */
export function ActionItem({ icon, title, count, titleStyle, onPress }: ActionItemProps) {
  const content = (
    <>
      {icon}
      <View>
        <MyTextBold>{formatNumber(count)}</MyTextBold>
        <MyTextXsGray style={titleStyle}>{title}</MyTextXsGray>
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
    justifyContent: 'center',
    gap: Spacing.sm,
    padding: Spacing.xs,
  },
});
