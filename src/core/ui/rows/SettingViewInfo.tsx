/*
 * Shows a setting as one pressable row with its label, its current value and an arrow. The value
 * is shortened by length first, and the one-line limit cuts it further if the row is still too
 * narrow. A press passes `type` to the parent, which owns the value.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyRequiredText } from '../inputs/MyRequiredText';
import { FontSizes, InputHeight, normalize, Spacing } from '../sizes';
import { beginningOf } from '../text/beginningOf';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

export interface SettingViewInfoProps<Type = unknown> {
  label?: string;
  placeholder?: string;
  value?: string | null;
  /** Passed to `onPress`. */
  type?: Type;
  style?: StyleProp<ViewStyle>;
  /**
   * Also removes the arrow, so the row no longer looks as if it leads somewhere.
   */
  isDisable?: boolean;
  onPress?: (type?: Type) => void;
  isRequired?: boolean;
}

const LONGEST = 24;

/**
 * A value of 24 UTF-16 units stays whole. One of 25 is cut by `beginningOf` with a limit of 22,
 * and three dots follow.
 */
const shorten = (value: string) => (value.length > LONGEST ? `${beginningOf(value, LONGEST - 2)}...` : value);

/** A one-line setting: the label at the start, the current value at the end. */
export function SettingViewInfo<Type = unknown>(props: SettingViewInfoProps<Type>) {
  const { label, placeholder, value, isDisable } = props;
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      disabled={isDisable}
      onPress={() => props.onPress?.(props.type)}
      style={[styles.row, props.style]}
    >
      {label ? (
        <MyRequiredText isRequired={props.isRequired} numberOfLines={1} style={styles.label}>
          {label}
        </MyRequiredText>
      ) : null}
      <MyText
        autolink={false}
        numberOfLines={1}
        style={[styles.value, { color: value ? color.text[80] : color.text[60] }]}
      >
        {value ? shorten(value) : placeholder}
      </MyText>
      {!isDisable && <ChevronRight size={normalize(20)} color={color.interface[60]} />}
    </MyTouchableOpacity>
  );
}

/**
 * The value takes the remaining width and aligns right, next to the arrow, while a long label may
 * shrink.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, minHeight: InputHeight },
  label: { ...globalStyles.fontWeightMedium, fontSize: FontSizes.xs, flexShrink: 1 },
  value: { flex: 1, fontSize: FontSizes.sm, textAlign: 'right' },
});
