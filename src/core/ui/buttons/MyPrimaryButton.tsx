/*
 * Builds the app's filled button in two layers. `PrimaryButtonContainer` is the touchable with its
 * size and colours, and `MyPrimaryButton` puts a title, icons and an optional error message around
 * it. Both fall back to the app's theme if none is passed.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle, TouchableOpacityProps, ViewStyle } from 'react-native';
import { styled } from '../layout/styled';
import { ButtonSize, Spacing } from '../sizes';
import { PrimaryButtonText } from '../text/textVariants';
import type { Theme } from '../theme/theme';
import { useTheme } from '../theme/ThemeProvider';
import { hitSlop } from './hitSlop';
import { MyErrorMessageComponent } from './MyErrorMessageComponent';
import { MyTouchableOpacity } from './touchables';

interface ContainerLook {
  theme?: Theme;
  /**
   * Changes only the look. Whoever uses the container directly must also pass `disabled` to block
   * presses, as `MyPrimaryButton` does.
   */
  disable?: boolean;
  color?: string;
  disableColor?: string;
  borderRadius?: number;
  /**
   * The height itself, not a name for it. The title gets the same value.
   */
  heightType?: number;
  children?: ReactNode;
}

/** The primary button's filled touchable, for custom content. */
export const PrimaryButtonContainer = styled<TouchableOpacityProps, ViewStyle, ContainerLook>(
  MyTouchableOpacity,
  (appTheme, { theme = appTheme, disable, color, disableColor, borderRadius = 8, heightType = ButtonSize.md }) => ({
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: heightType,
    borderRadius,
    backgroundColor: disable ? (disableColor ?? theme.color.interface[30]) : (color ?? theme.color.primary),
  }),
);

export interface MyPrimaryButtonProps extends Omit<ContainerLook, 'children'> {
  title?: string;
  icon?: ReactNode;
  iconRight?: ReactNode;
  onPress?: TouchableOpacityProps['onPress'];
  onLongPress?: TouchableOpacityProps['onLongPress'];
  /**
   * Counts only while the button is enabled.
   */
  titleColor?: string;
  /** Shown above the button. */
  errorMessage?: string;
  /**
   * Comes after a zero margin that lines the message up with the button, so it can set another
   * margin.
   */
  errorStyle?: StyleProp<ViewStyle>;
  hasMargin?: boolean;
  /**
   * For the outer view, which also holds the error message; `styleButton` is for the touchable
   * alone.
   */
  style?: StyleProp<ViewStyle>;
  styleButton?: StyleProp<ViewStyle>;
  styleTitle?: StyleProp<TextStyle>;
  testID?: string;
}

export function MyPrimaryButton(props: MyPrimaryButtonProps) {
  const { title, icon, iconRight, disable, disableColor, titleColor, heightType = ButtonSize.md } = props;
  const appTheme = useTheme();
  // The same fallback as in the container, so that title and background come from one theme.
  const { color } = props.theme ?? appTheme;
  const ownTitleColor = disable ? (disableColor ?? color.text[60]) : (titleColor ?? color.primaryContrast);
  // The title keeps to one line and may shrink, so a long one gives way to the icons instead of
  // pushing them out.
  return (
    <View style={[props.hasMargin && { paddingHorizontal: Spacing.md }, props.style]}>
      {props.errorMessage ? (
        <MyErrorMessageComponent
          errorMessage={props.errorMessage}
          errorStyle={[{ marginHorizontal: 0 }, props.errorStyle]}
        />
      ) : null}
      <PrimaryButtonContainer
        theme={props.theme}
        disable={disable}
        disabled={disable}
        hitSlop={hitSlop}
        color={props.color}
        disableColor={disableColor}
        borderRadius={props.borderRadius}
        heightType={heightType}
        onPress={props.onPress}
        onLongPress={props.onLongPress}
        style={props.styleButton}
        testID={props.testID}
      >
        {icon}
        <PrimaryButtonText
          heightType={heightType}
          enableScaleFont
          numberOfLines={1}
          style={[{ color: ownTitleColor, flexShrink: 1 }, props.styleTitle]}
        >
          {title}
        </PrimaryButtonText>
        {iconRight}
      </PrimaryButtonContainer>
    </View>
  );
}
