import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface SettingItemProps {
  title: string;
  icon?: ReactNode;
  onPress?: () => void;
  color?: string;
  titleStyle?: StyleProp<TextStyle>;
  /** Replaces the arrow at the row's end. */
  rightComponent?: ReactNode;
  hideRightComponent?: boolean;
  hasBorder?: boolean;
}

export function SettingItemComponent(props: SettingItemProps) {
  const { onPress, hasBorder = true } = props;
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={() => onPress?.()} style={styles.item}>
      <View style={[styles.row, hasBorder && { borderBottomWidth: 1, borderColor: color.interface[20] }]}>
        {props.icon}
        <MyTextSm
          colorHighlight={color.text[60]}
          style={[styles.title, { color: props.color ?? color.text[80] }, props.titleStyle]}
        >
          {props.title}
        </MyTextSm>
        {!props.hideRightComponent &&
          (props.rightComponent ?? <ChevronRight size={normalize(20)} color={color.interface[60]} />)}
      </View>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  item: { paddingHorizontal: Spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.sm },
  title: { flex: 1, textAlign: 'left' },
});
