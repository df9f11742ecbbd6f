/*
 * Lays out a title with an optional icon and badge on the left and a value with an arrow on the
 * right. `MySection` passes its props on to `LeftPart` and `RightPart`, unless `leftComponent`
 * takes the place of the first or the second is hidden. The presence of `onPress` decides both the
 * container, plain or touchable, and whether the title is announced as a heading.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { formatMaxNumber } from '@/core/utils/number';
import { MyBadge } from '../badges/MyBadge';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyRequiredText, type RequiredTextProps } from '../inputs/MyRequiredText';
import { FontSizes, normalize, SectionHeight, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

type TextSizing = Pick<RequiredTextProps, 'enableScaleFont' | 'minFontSize' | 'maxFontSize'>;

export interface MySectionProps extends TextSizing, Pick<RequiredTextProps, 'isRequired' | 'colorHighlight'> {
  primaryText?: string;
  primaryTextStyle?: StyleProp<TextStyle>;
  /** A short value before the arrow. */
  secondaryText?: string;
  secondaryTextStyle?: StyleProp<TextStyle>;
  /** In place of the icon, the title and the badge. */
  leftComponent?: ReactNode;
  /** Replaces the value and the arrow, even if it renders nothing. */
  secondaryComponent?: ReactNode;
  /** The right part shows only when this is false. */
  hideSecondaryComponent?: boolean;
  onPress?: () => void;
  /**
   * Has an effect just together with `onPress`, since the plain view ignores it.
   */
  disabled?: boolean;
  badge?: number;
  /**
   * Lifts the limit of one line, so a long title wraps instead of being cut.
   */
  isShowFullPrimaryText?: boolean;
  leftIcon?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * Picks the three font settings by name, so that the section's other props don't end up on the
 * text components.
 */
const sizingOf = ({ enableScaleFont, minFontSize, maxFontSize }: TextSizing): TextSizing => ({
  enableScaleFont,
  minFontSize,
  maxFontSize,
});

/**
 * The badge appears for counts above 0, so a missing count, 0 and a negative number all leave it
 * out. The title has the heading role just when the row can't be pressed.
 */
function LeftPart({ badge = 0, leftIcon, ...props }: MySectionProps) {
  return (
    <>
      {leftIcon && <View style={styles.leftIcon}>{leftIcon}</View>}
      <MyRequiredText
        {...sizingOf(props)}
        role={props.onPress ? undefined : 'heading'}
        colorHighlight={props.colorHighlight}
        isRequired={props.isRequired}
        numberOfLines={props.isShowFullPrimaryText ? undefined : 1}
        style={[styles.title, leftIcon ? styles.besideIcon : undefined, props.primaryTextStyle]}
      >
        {props.primaryText}
      </MyRequiredText>
      {badge > 0 && <MyBadge badge={formatMaxNumber(badge)} style={styles.badge} />}
    </>
  );
}

function RightPart(props: MySectionProps) {
  const { color } = useTheme();
  // Compares with `undefined` on purpose: `null` counts as given and leaves an empty view without
  // an arrow, where a truthiness test would bring the arrow back.
  if (props.secondaryComponent !== undefined) return <View>{props.secondaryComponent}</View>;
  return (
    <View style={styles.row}>
      {props.secondaryText ? (
        <MyText {...sizingOf(props)} style={[styles.value, { color: color.text[80] }, props.secondaryTextStyle]}>
          {props.secondaryText}
        </MyText>
      ) : null}
      <ChevronRight size={normalize(20)} color={color.interface[60]} />
    </View>
  );
}

/** A section title, or with `onPress` a pressable row. */
export function MySection(props: MySectionProps) {
  // Hidden by default, even for a pressable row. A caller who sets `secondaryText` or wants the
  // arrow must also pass `hideSecondaryComponent={false}`.
  const { hideSecondaryComponent = true, onPress } = props;
  const style = [styles.row, styles.section, props.style];
  // Here `null` behaves differently from the right side: `??` treats a `leftComponent` of `null`
  // like a missing one and shows the title.
  const content = (
    <>
      <View style={[styles.row, globalStyles.fill]}>{props.leftComponent ?? <LeftPart {...props} />}</View>
      {!hideSecondaryComponent && <RightPart {...props} />}
    </>
  );
  // Without `onPress`, render a plain view, so that screen readers don't announce a disabled button.
  if (!onPress) return <View style={style}>{content}</View>;
  // The wrapper calls `onPress` without arguments, so the touch event never reaches the caller's
  // function.
  return (
    <MyTouchableOpacity disabled={props.disabled} onPress={() => onPress()} style={style}>
      {content}
    </MyTouchableOpacity>
  );
}

/**
 * `flexShrink` lets a long title give way, so the icon and the badge keep their place in the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  section: { minHeight: SectionHeight, paddingHorizontal: Spacing.md },
  leftIcon: { marginEnd: Spacing.xxs },
  title: { ...globalStyles.fontWeightBold, fontSize: FontSizes.lg, flexShrink: 1 },
  besideIcon: { marginStart: Spacing.xxs },
  badge: { marginStart: Spacing.xls },
  value: { fontSize: FontSizes.xs, marginEnd: Spacing.xxs },
});
