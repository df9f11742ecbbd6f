/*
 * Shows a switch with an optional label on one side. The parent owns the state: a press asks for
 * the opposite of `isOn`, and only the changed prop moves the knob. The track takes its new colour
 * at once with that render, while `Knob` slides to its new place in an effect.
 */
import { useEffect } from 'react';
import type { ReactNode } from 'react';
import { I18nManager } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { spaceKey } from '../buttons/spaceKey';
import { MyTouchableOpacity } from '../buttons/touchables';
import { MyRow } from '../layout/containers';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import type { Theme } from '../theme/theme';
import { useTheme } from '../theme/ThemeProvider';

interface MySwitchViewProps {
  isOn?: boolean;
  /** Called with the requested value; the parent must update `isOn`. */
  onToggle: (isOn: boolean) => void;
  disabled?: boolean;
  label?: string;
  /**
   * Only 'left' and 'right' draw the label; with another value it still names the switch for
   * screen readers.
   */
  labelPosition?: string;
  labelStyle?: StyleProp<TextStyle>;
  /**
   * Drawn only together with a label on the left, and not if `leftComponent` is given.
   */
  leftIcon?: ReactNode;
  leftComponent?: ReactNode;
  /** Inside the knob. */
  icon?: ReactNode;
  style?: StyleProp<ViewStyle>;
  theme?: Theme;
  onColor?: string;
  onDisableColor?: string;
  offColor?: string;
  offDisableColor?: string;
  /**
   * Applied after the computed background, so it can override the track's colour, as can
   * `trackOffStyle`.
   */
  trackOnStyle?: StyleProp<ViewStyle>;
  trackOffStyle?: StyleProp<ViewStyle>;
  circleColor?: string;
  /**
   * The duration of the slide in milliseconds, so a larger number is slower.
   */
  animationSpeed?: number;
  /** Ignored: the animation always runs on the UI thread. */
  useNativeDriver?: boolean;
  /** For a switch without a label. */
  'aria-label'?: string;
}

const OFF = -1;
/**
 * The knob's shift when on. The 45 is also the track's width in `MySwitchView`, so change them
 * together.
 */
const ON = normalize(45 - 26);
/**
 * Widens the touch area only upwards and downwards, not towards the label.
 */
const SLOP = { top: 10, left: 0, bottom: 10, right: 0 };

function Knob({ isOn, icon, circleColor = 'white', animationSpeed = 300 }: MySwitchViewProps) {
  // The effect first runs after mounting, so a switch that starts on slides there from 0.
  const offset = useSharedValue(0);
  useEffect(() => {
    // `start` mirrors in right-to-left layouts but `translateX` doesn't, so the shift needs a
    // negative sign there.
    const target = isOn ? (I18nManager.isRTL ? -ON : ON) : OFF;
    // Timing starts from the current offset, so a toggle in mid-slide turns the knob round where
    // it is.
    offset.set(withTiming(target, { duration: animationSpeed }));
  }, [isOn, animationSpeed, offset]);
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }), [offset]);
  return (
    <Animated.View
      style={[
        {
          position: 'absolute',
          start: 0,
          margin: 4,
          width: normalize(20),
          height: normalize(20),
          borderRadius: normalize(10),
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: circleColor,
          boxShadow: '0px 2px 2.5px rgba(0, 0, 0, 0.2)',
        },
        slide,
      ]}
    >
      {icon}
    </Animated.View>
  );
}

/**
 * The caller's colour for the exact state wins and is used unchanged. Otherwise the disabled
 * colour is the normal one with `80` added as hex alpha, about half opaque: '#112233' becomes
 * '#11223380'. That works only if `primary` is a six-digit hex colour.
 */
function trackColor(props: MySwitchViewProps, primary: string) {
  if (props.isOn) return props.disabled ? (props.onDisableColor ?? `${primary}80`) : (props.onColor ?? primary);
  return props.disabled ? (props.offDisableColor ?? '#A6A6AA80') : (props.offColor ?? '#A6A6AA');
}

export function MySwitchView(props: MySwitchViewProps) {
  const { isOn = false, onToggle, disabled, label, labelPosition = 'left', labelStyle } = props;
  const appTheme = useTheme();
  const { color } = props.theme ?? appTheme;
  // Undefined when disabled, for the press and the space key alike.
  const toggle = disabled ? undefined : () => onToggle(!isOn);
  return (
    <MyRow style={[{ alignItems: 'center', paddingHorizontal: Spacing.md }, props.style]}>
      {props.leftComponent ??
        (label && labelPosition === 'left' ? (
          <>
            {props.leftIcon}
            <MyText style={[{ flex: 1, textAlign: 'left', fontSize: FontSizes.sm, color: color.text[80] }, labelStyle]}>
              {label}
            </MyText>
          </>
        ) : null)}
      <MyTouchableOpacity
        role="switch"
        aria-checked={isOn}
        aria-label={props['aria-label'] ?? label}
        activeOpacity={0.8}
        disabled={disabled}
        hitSlop={SLOP}
        onPress={toggle}
        {...spaceKey(toggle)}
        style={[
          {
            width: normalize(45),
            padding: normalize(12),
            borderRadius: 20,
            justifyContent: 'center',
            backgroundColor: trackColor(props, color.primary),
          },
          isOn ? props.trackOnStyle : props.trackOffStyle,
        ]}
      >
        <Knob {...props} />
      </MyTouchableOpacity>
      {label && labelPosition === 'right' ? <MyText style={labelStyle}>{label}</MyText> : null}
    </MyRow>
  );
}
