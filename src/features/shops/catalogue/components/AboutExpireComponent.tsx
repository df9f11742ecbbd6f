/*
 * Draws a short text in a thin rounded frame, with frame and text in the same accent colour. It
 * keeps no state and reacts to no touch.
 */
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface AboutExpireProps {
  title: string;
  /**
   * Comes after the default size and colour, so it can replace either.
   */
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Comes after the frame's own style. A new border colour here leaves the text as it is.
   */
  viewStyle?: StyleProp<ViewStyle>;
}

/** A small framed note, such as that something ends soon. */
export function AboutExpireComponent({ title, titleStyle, viewStyle }: AboutExpireProps) {
  const { secondaryTertiary: tertiary } = useTheme().color.accents;
  return (
    <View
      style={[
        {
          minWidth: normalize(50),
          alignItems: 'center',
          paddingHorizontal: Spacing.xxs,
          borderWidth: 1,
          borderRadius: normalize(5),
          borderColor: tertiary,
        },
        viewStyle,
      ]}
    >
      <MyText style={[{ fontSize: FontSizes.xxs, color: tertiary }, titleStyle]}>{title}</MyText>
    </View>
  );
}
