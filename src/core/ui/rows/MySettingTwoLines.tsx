/*
 * Renders a form field that looks like an input but reacts to a press instead of typing. From top
 * to bottom it shows the label, a bordered box and the error message, all within one touchable, so
 * a press on any of them opens the choice. The box holds the icon, the value or placeholder, and
 * whatever `RightEnd` decides on. The field keeps no state: the value shown is the one the parent
 * passes.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { MyErrorMessageComponent } from '../buttons/MyErrorMessageComponent';
import { MyTouchableOpacity } from '../buttons/touchables';
import { MyLabel } from '../inputs/MyRequiredText';
import { FontSizes, InputHeight, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

export interface MySettingTwoLinesProps<Type = unknown> {
  label?: string;
  isRequired?: boolean;
  styleTitle?: StyleProp<TextStyle>;
  /**
   * `null`, `undefined` and an empty string all show the placeholder, in a lighter text colour.
   */
  value?: string | null;
  placeholder?: string;
  errorMessage?: string;
  /** Passed to `onPress`. */
  settingType?: Type;
  onPress?: (settingType?: Type) => void;
  /**
   * Blocks the press and drops the arrow, but a `rightIcon` stays visible.
   */
  isDisable?: boolean;
  leftIcon?: ReactNode;
  /** In place of the arrow. */
  rightIcon?: ReactNode;
  /**
   * When false, this removes `rightIcon` as well, not just the arrow.
   */
  isShowArrow?: boolean;
  /** Degrees: 90 points down, where the field opens a list. */
  rotate?: number;
  /**
   * Replaces the text, so `value`, `placeholder` and `textStyle` have no effect then. `null` falls
   * back to the text.
   */
  customValueComponent?: ReactNode;
  /**
   * Stands before the bordered box, on the same line, whereas `leftIcon` goes inside the border.
   */
  customStartComponent?: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** For a field whose label is rendered elsewhere. Include the value. */
  'aria-label'?: string;
}

/**
 * The order of the checks sets the priority: `isShowArrow` first, then `rightIcon`, then
 * `isDisable`. A disabled field with a `rightIcon` therefore still shows it. `rotate` turns the
 * arrow alone. Nothing that depends on `Type` is read here, which is why the caller can cast its
 * props to the default type.
 */
function RightEnd({ isShowArrow = true, rightIcon, isDisable, rotate = 0 }: MySettingTwoLinesProps) {
  const { color } = useTheme();
  if (!isShowArrow) return null;
  if (rightIcon) return <View style={styles.rightEnd}>{rightIcon}</View>;
  if (isDisable) return null;
  return (
    <View style={[styles.rightEnd, { transform: [{ rotate: `${rotate}deg` }] }]}>
      <ChevronRight size={normalize(20)} color={color.interface[60]} />
    </View>
  );
}

/** A field of a form whose value is chosen elsewhere: by a picker, a sheet or another screen. */
export function MySettingTwoLines<Type = unknown>(props: MySettingTwoLinesProps<Type>) {
  const { label, value, placeholder, errorMessage, leftIcon, isDisable, onPress } = props;
  const { color } = useTheme();
  // Shared by the box's border and the divider after the icon, so the two match.
  const line = color.interface[30];
  // The press hands over `settingType` instead of the touch event, so one handler can serve
  // several fields. Without `onPress`, a press does nothing.
  return (
    <MyTouchableOpacity
      aria-label={props['aria-label']}
      disabled={isDisable}
      onPress={() => onPress?.(props.settingType)}
      style={[styles.field, props.style]}
    >
      {label ? (
        <MyLabel isRequired={props.isRequired} style={props.styleTitle}>
          {label}
        </MyLabel>
      ) : null}
      <View style={styles.line}>
        {props.customStartComponent}
        <View style={[styles.box, { borderColor: line }, props.contentStyle]}>
          {leftIcon && <View style={[styles.leftIcon, { borderColor: line }]}>{leftIcon}</View>}
          {props.customValueComponent ?? (
            <MyText
              autolink={false}
              numberOfLines={1}
              style={[styles.value, { color: value ? color.text[100] : color.text[60] }, props.textStyle]}
            >
              {value || placeholder}
            </MyText>
          )}
          <RightEnd {...(props as MySettingTwoLinesProps)} />
        </View>
      </View>
      {errorMessage ? <MyErrorMessageComponent errorMessage={errorMessage} errorStyle={styles.error} /> : null}
    </MyTouchableOpacity>
  );
}

/**
 * The icon's cell is as wide as the box is high. The error drops its own side margin because the
 * field already has one.
 */
const styles = StyleSheet.create({
  field: { marginTop: Spacing.smd, marginHorizontal: Spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  box: {
    flex: 1,
    height: InputHeight,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: normalize(1),
    borderRadius: normalize(6),
  },
  leftIcon: {
    width: InputHeight,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    borderEndWidth: normalize(1),
  },
  value: { flex: 1, fontSize: FontSizes.sm, marginHorizontal: Spacing.xs },
  rightEnd: { marginEnd: Spacing.xs },
  error: { marginHorizontal: 0 },
});
