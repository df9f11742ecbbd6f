/*
 * Draws a checkbox or radio button with optional content before and after the box. It holds no
 * checked state: a press hands the opposite of `isChecked` to `onClick`, and the picture changes
 * once the parent passes the new prop. For the box, the caller's image for the current state comes
 * first, and `DrawnBox` fills in where there is none.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { getLighterColor, isUrl } from '@/core/utils/values';
import { HitArea } from '../buttons/HitArea';
import { hitSlop } from '../buttons/hitSlop';
import { spaceKey } from '../buttons/spaceKey';
import { TouchableOpacity } from '../buttons/touchables';
import { MyRow } from '../layout/containers';
import { Spacing } from '../sizes';
import { MyTextSm } from '../text/textVariants';
import type { Theme } from '../theme/theme';
import { useTheme } from '../theme/ThemeProvider';
import { EmptyCircle, EmptySquare, FilledCircle, FilledSquare } from './boxes';

/**
 * The constant and the type share a name, so `TypeCheckBox.RECT` works as a value and
 * `TypeCheckBox` as the union of 'RECT' and 'CIRCLE'.
 */
export const TypeCheckBox = { RECT: 'RECT', CIRCLE: 'CIRCLE' } as const;
export type TypeCheckBox = (typeof TypeCheckBox)[keyof typeof TypeCheckBox];

interface MyCheckboxProps {
  isChecked?: boolean;
  /** The mixed state: only some of the items are selected. */
  isIndeterminate?: boolean;
  disabled?: boolean;
  type?: TypeCheckBox;
  /** Called with the requested value; the parent must update `isChecked`. */
  onClick?: (isChecked: boolean) => void;
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /**
   * Colours a checked or mixed box only; the texts and the empty boxes don't receive it.
   */
  theme?: Theme;
  leftIcon?: ReactNode;
  /**
   * Takes the place of `leftText`, as `rightComponent` does for `rightText`.
   */
  leftComponent?: ReactNode;
  leftText?: string;
  leftTextStyle?: StyleProp<TextStyle>;
  rightComponent?: ReactNode;
  rightText?: string;
  rightTextStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
  /**
   * Reaches the right text only, where it is on by default.
   */
  adjustsFontSizeToFit?: boolean;
  checkedImage?: ReactNode;
  unCheckedImage?: ReactNode;
  indeterminateImage?: ReactNode;
  disabledImage?: ReactNode;
  /** A radio button where only one of several can be chosen. */
  role?: 'checkbox' | 'radio';
  /** For a box without a text beside it. */
  'aria-label'?: string;
}

/**
 * Mixed beats checked, and checked beats disabled, so `disabledImage` appears only for an
 * unchecked box. A state without its own image yields undefined and gets the drawn box, not
 * another state's image: a disabled, unchecked box doesn't fall back to `unCheckedImage`.
 */
function ownImage(props: MyCheckboxProps) {
  if (props.isIndeterminate) return props.indeterminateImage;
  if (props.isChecked) return props.checkedImage;
  return props.disabled ? props.disabledImage : props.unCheckedImage;
}

function DrawnBox({ type = TypeCheckBox.RECT, theme, isChecked, isIndeterminate, disabled }: MyCheckboxProps) {
  // Read even if `theme` is given, because a hook must run on every render, also before the early
  // return below.
  const appTheme = useTheme();
  const isRound = type === TypeCheckBox.CIRCLE;
  if (!isChecked && !isIndeterminate) {
    return isRound ? <EmptyCircle isDisabled={disabled} /> : <EmptySquare isDisabled={disabled} />;
  }
  const fill = theme?.color.primary ?? appTheme.color.primary;
  const contrast = theme?.color.primaryContrast ?? appTheme.color.primaryContrast;
  if (isRound) return <FilledCircle fill={fill} contrast={contrast} isIndeterminate={isIndeterminate} />;
  // Only a checked square turns pale when disabled; circles and mixed squares keep the full fill,
  // and so does a square for which `getLighterColor` finds no colour.
  const isPale = disabled && !isIndeterminate;
  return (
    <FilledSquare
      fill={isPale ? (getLighterColor(fill) ?? fill) : fill}
      contrast={contrast}
      isIndeterminate={isIndeterminate}
    />
  );
}

/** A checkbox with optional content on either side. Presses aren't debounced. */
export function MyCheckbox(props: MyCheckboxProps) {
  const { isChecked = false, disabled = false, onClick, leftIcon, numberOfLines = 1 } = props;
  // A string that counts as a URL is left out, since it would otherwise be rendered as it stands;
  // elements pass.
  const hasLeftIcon = leftIcon && !(typeof leftIcon === 'string' && isUrl(leftIcon));
  // No hit slop for rows: they are stacked, so it would steal taps from the neighbouring row.
  const isRow = props.leftText || props.leftComponent || props.rightText || props.rightComponent;
  // The touchable and `HitArea` take this same value, so the two areas agree.
  const slop = isRow ? undefined : hitSlop;
  // Shared by the press and the space key, so disabling removes both. A mixed box with `isChecked`
  // false asks for true.
  const click = disabled ? undefined : () => onClick?.(!isChecked);
  return (
    <TouchableOpacity
      role={props.role ?? 'checkbox'}
      aria-checked={props.isIndeterminate ? 'mixed' : isChecked}
      aria-label={props['aria-label']}
      disabled={disabled}
      hitSlop={slop}
      onPress={click}
      {...spaceKey(click)}
      onLongPress={props.onLongPress}
      style={[{ justifyContent: 'center' }, props.style, { opacity: disabled ? 0.3 : 1 }]}
    >
      <HitArea slop={slop} />
      <MyRow style={{ alignItems: 'center' }}>
        {hasLeftIcon && <View style={{ marginEnd: Spacing.xs }}>{leftIcon}</View>}
        {props.leftComponent ??
          (props.leftText ? (
            <MyTextSm
              numberOfLines={numberOfLines}
              style={[{ flex: 1, marginRight: Spacing.xxs }, props.leftTextStyle]}
            >
              {props.leftText}
            </MyTextSm>
          ) : null)}
        {ownImage(props) ?? (
          <View style={{ marginStart: Spacing.xxs }}>
            <DrawnBox {...props} />
          </View>
        )}
        {props.rightComponent ??
          (props.rightText ? (
            <MyTextSm
              numberOfLines={numberOfLines}
              adjustsFontSizeToFit={props.adjustsFontSizeToFit ?? true}
              style={[{ marginStart: Spacing.xs, flexShrink: 1 }, props.rightTextStyle]}
            >
              {props.rightText}
            </MyTextSm>
          ) : null)}
      </MyRow>
    </TouchableOpacity>
  );
}
