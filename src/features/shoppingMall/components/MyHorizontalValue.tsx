import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';

interface HorizontalValueProps {
  title: string;
  value?: ReactNode;
  boldTitle?: boolean;
  boldValue?: boolean;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
}

const weightOf = (isBold?: boolean): TextStyle => ({ fontWeight: isBold ? '500' : '400' });

/** A title with its value at the end of the row. */
export function MyHorizontalValue(props: HorizontalValueProps) {
  const { title, value } = props;
  return (
    <View style={[styles.row, props.style]}>
      <MyText numberOfLines={2} style={[styles.title, weightOf(props.boldTitle), props.titleStyle]}>
        {title}
      </MyText>
      {typeof value === 'string' ? (
        <MyText numberOfLines={2} style={[styles.value, weightOf(props.boldValue), props.valueStyle]}>
          {value}
        </MyText>
      ) : (
        value
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: Spacing.xs },
  title: { maxWidth: '70%', fontSize: FontSizes.sm },
  value: { flex: 1, fontSize: FontSizes.sm, textAlign: 'right' },
});
