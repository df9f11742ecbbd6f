/*
 * Provides small buttons for places where a filled or outlined one would be too heavy: a line of
 * text with optional icons, a bare icon, and a light filled row. Presses normally go through
 * MyTouchableOpacity, which drops a second press that comes too soon. The icon button can opt out
 * of that for controls that are tapped in quick succession.
 */
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, TouchableOpacityProps, ViewStyle } from 'react-native';
import { styled } from '../layout/styled';
import { normalize, Spacing } from '../sizes';
import { MyTextSecondary } from '../text/textVariants';
import { HitArea } from './HitArea';
import { hitSlop } from './hitSlop';
import { MyTouchableOpacity, TouchableOpacity } from './touchables';

interface TextButtonProps {
  title?: string;
  style?: StyleProp<ViewStyle>;
  styleTitle?: StyleProp<TextStyle>;
  icon?: ReactNode;
  iconRight?: ReactNode;
  onPress?: TouchableOpacityProps['onPress'];
  /**
   * If this isn't set, the text button is disabled when it has no `onPress`. An explicit false
   * keeps it enabled even then. MyIconButton has no such rule and treats a missing value as false.
   */
  disable?: boolean;
}

/** A text-only button. */
export function MyPrimaryTextButton(props: TextButtonProps) {
  const { title, icon, iconRight, onPress } = props;
  return (
    <MyTouchableOpacity
      disabled={props.disable ?? !onPress}
      hitSlop={hitSlop}
      onPress={onPress}
      style={[{ flexDirection: 'row', alignItems: 'center' }, props.style]}
    >
      {icon}
      <MyTextSecondary
        enableScaleFont
        numberOfLines={1}
        style={[
          icon ? { marginStart: Spacing.xxs } : undefined,
          iconRight ? { marginEnd: Spacing.xxs } : undefined,
          props.styleTitle,
        ]}
      >
        {title}
      </MyTextSecondary>
      {iconRight}
    </MyTouchableOpacity>
  );
}

interface IconButtonProps {
  icon: ReactNode;
  style?: StyleProp<ViewStyle>;
  onPress?: TouchableOpacityProps['onPress'];
  disable?: boolean;
  /** Set to false where rapid presses must all count. */
  hasDebounce?: boolean;
  /** Set to false to skip the button in the tab order. */
  focusable?: boolean;
  /** The button's label for screen readers. */
  'aria-label'?: string;
}

/**
 * `disable`, `icon` and `hasDebounce` are taken out here, so the spread below carries only props
 * that the touchable itself understands.
 */
export function MyIconButton({ icon, disable = false, hasDebounce = true, ...props }: IconButtonProps) {
  if (hasDebounce) {
    return (
      <MyTouchableOpacity {...props} disabled={disable} hitSlop={hitSlop}>
        {icon}
      </MyTouchableOpacity>
    );
  }
  // This touchable has no press guard, so two taps 200 ms apart both count, where the branch above
  // would drop the second. It also adds no role or hit area of its own, which is why both are
  // supplied here.
  return (
    <TouchableOpacity role="button" {...props} disabled={disable} hitSlop={hitSlop}>
      <HitArea slop={hitSlop} />
      {icon}
    </TouchableOpacity>
  );
}

/**
 * A centred row in the theme's light primary colour. The button role and the press guard come from
 * MyTouchableOpacity.
 */
export const MyDashLineView = styled<TouchableOpacityProps, ViewStyle>(MyTouchableOpacity, ({ color }) => ({
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  height: normalize(38),
  margin: Spacing.md,
  borderRadius: normalize(4),
  backgroundColor: color.primaryLight,
}));

interface PrimaryLightProps {
  onPress?: TouchableOpacityProps['onPress'];
  children?: ReactNode;
}

/**
 * Accepts only a handler and children, so the look can't be changed here. Use MyDashLineView
 * directly to pass a style.
 */
export const MyButtonPrimaryLight = ({ onPress, children }: PrimaryLightProps) => (
  <MyDashLineView onPress={onPress}>{children}</MyDashLineView>
);
