/*
 * Draws an outlined button with an optional icon and title, and a second form of it that stands in
 * a padded strip below a line. The strip form takes out its own divider flag and hands all other
 * props to the plain button, so both share one set of colours, heights and disabled rules. Caller
 * styles come last in each style array and so win over the defaults.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle, TouchableOpacityProps, ViewStyle } from 'react-native';
import { ButtonSize, normalize, Spacing } from '../sizes';
import { PrimaryButtonText } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { hitSlop } from './hitSlop';
import { MyTouchableOpacity } from './touchables';

export interface MySecondaryButtonProps {
  title?: string;
  onPress?: TouchableOpacityProps['onPress'];
  style?: StyleProp<ViewStyle>;
  styleTitle?: StyleProp<TextStyle>;
  titleColor?: string;
  /**
   * While disabled, this one colour replaces both the border and the title colour. Without it, the
   * two fall back to different theme shades.
   */
  disableColor?: string;
  disable?: boolean;
  heightType?: number;
  icon?: ReactNode;
}

/** The outlined button. */
export function MySecondaryButton(props: MySecondaryButtonProps) {
  // The default also applies when a parent passes `heightType={undefined}`, as MyTwoButtonAtBottom
  // does when its own caller gives no height.
  const { title, disable, disableColor, titleColor, heightType = ButtonSize.md } = props;
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      disabled={disable}
      hitSlop={hitSlop}
      onPress={props.onPress}
      style={[
        {
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          height: heightType,
          marginHorizontal: Spacing.md,
          borderWidth: normalize(1),
          borderRadius: 8,
          borderColor: disable ? (disableColor ?? color.interface[20]) : color.interface[80],
          backgroundColor: color.interface[0],
        },
        props.style,
      ]}
    >
      {props.icon}
      <PrimaryButtonText
        heightType={heightType}
        enableScaleFont
        style={[
          { color: disable ? (disableColor ?? color.text[60]) : (titleColor ?? color.text[80]), flexShrink: 1 },
          props.styleTitle,
        ]}
      >
        {title}
      </PrimaryButtonText>
    </MyTouchableOpacity>
  );
}

interface SecondaryBottomButtonProps extends MySecondaryButtonProps {
  disDivider?: boolean;
}

/**
 * `style` travels on in `props`, so it changes the button and not the strip around it.
 */
export function MySecondaryBottomButton({ disDivider, ...props }: SecondaryBottomButtonProps) {
  const { color } = useTheme();
  return (
    <View
      style={{
        paddingVertical: Spacing.sm,
        borderColor: color.line,
        borderTopWidth: disDivider ? 0 : normalize(1),
      }}
    >
      <MySecondaryButton {...props} />
    </View>
  );
}
