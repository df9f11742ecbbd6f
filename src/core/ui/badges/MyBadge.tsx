/*
 * Draws a short text on a rounded background that grows with its content. The radius is half the
 * height, so one digit gives a circle and a longer text a pill. With an `aria-label` the badge is
 * presented as an image with that name; without one the text speaks for itself.
 */
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { FontSizes, normalize } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

interface MyBadgeProps {
  badge?: string;
  /**
   * Applied last, so it can override the size and even `backgroundColor`.
   */
  style?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  /** What is counted, since a screen reader would say the bare number. */
  'aria-label'?: string;
}

/** The small pill with a count. */
export function MyBadge({ badge, style, backgroundColor, ...props }: MyBadgeProps) {
  const { color } = useTheme();
  return (
    <View
      role={props['aria-label'] ? 'img' : undefined}
      aria-label={props['aria-label']}
      style={[
        {
          height: normalize(20),
          minWidth: normalize(20),
          borderRadius: normalize(10),
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: backgroundColor ?? color.accents.primary,
        },
        style,
      ]}
    >
      <MyText
        numberOfLines={1}
        adjustsFontSizeToFit
        style={{ color: color.text[0], fontSize: FontSizes.xs, paddingVertical: 0, paddingHorizontal: 3 }}
      >
        {badge}
      </MyText>
    </View>
  );
}
