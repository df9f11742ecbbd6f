/*
 * Draws a pressable box that resembles a search field, with a round icon that shrinks while the
 * list scrolls. The icon animates itself from `scrollValue`, whereas the size and position of the
 * box come from outside through `style`. No text can be typed here, as a press is simply handed to
 * `onPress`.
 */
import Search from 'lucide-react-native/icons/search';
import { Pressable, StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  type AnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';
import { withAnimated } from '@/core/ui/layout/withAnimated';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import type { Theme } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { HOME_HEADER_RANGE } from './homeHeaderSizes';

/**
 * Built once at module level. Wrapping inside a render would create a new component type each time
 * and remount the box.
 */
export const MyTouchableOpacityAnimated = withAnimated(Pressable);

/**
 * Side of the round icon, expanded and collapsed.
 */
const [DEFAULT_SIZE, SMALL_SIZE] = [32, 24];

interface IconProps {
  /** How far the list below has been scrolled. */
  scrollValue?: SharedValue<number>;
  customerTheme?: Theme;
}

/**
 * Halfway through the header's range the side is 28. The magnifier inside keeps its own size, and
 * only the disc around it shrinks.
 */
export function HomeSearchIcon({ scrollValue, customerTheme }: IconProps) {
  const theme = useTheme();
  const { color } = customerTheme ?? theme;
  const size = useAnimatedStyle(() => {
    const scrolled = scrollValue?.get() ?? 0;
    const side = interpolate(scrolled, HOME_HEADER_RANGE, [DEFAULT_SIZE, SMALL_SIZE], Extrapolation.CLAMP);
    return { width: side, height: side };
  }, [scrollValue]);
  return (
    <Animated.View style={[styles.icon, { backgroundColor: color.primary }, size]}>
      <Search size={normalize(16)} color={color.primaryContrast} />
    </Animated.View>
  );
}

interface HomeSearchProps extends IconProps {
  /**
   * An empty string counts as no value: the placeholder is shown instead, in the paler text
   * colour.
   */
  value?: string;
  placeHolder?: string;
  disabled?: boolean;
  onPress?: () => void;
  /**
   * Accepts animated styles and is applied last, so it overrides the box's own.
   */
  style?: StyleProp<AnimatedStyle<StyleProp<ViewStyle>>>;
}

/** Looks like a search field, and leads to the page that has one. */
export function HomeSearchView(props: HomeSearchProps) {
  const theme = useTheme();
  const { color } = props.customerTheme ?? theme;
  return (
    <MyTouchableOpacityAnimated
      role="button"
      disabled={props.disabled}
      onPress={props.onPress}
      style={[styles.box, { borderColor: color.interface[30], backgroundColor: color.background.primary }, props.style]}
    >
      <HomeSearchIcon scrollValue={props.scrollValue} customerTheme={props.customerTheme} />
      <MyText autolink={false} numberOfLines={1} style={[styles.text, !props.value && { color: color.text[60] }]}>
        {props.value || props.placeHolder}
      </MyText>
    </MyTouchableOpacityAnimated>
  );
}

const styles = StyleSheet.create({
  icon: { alignItems: 'center', justifyContent: 'center', borderRadius: 30 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    marginHorizontal: Spacing.md,
    paddingHorizontal: Spacing.xls,
    borderWidth: 1,
    borderRadius: 30,
  },
  text: { flex: 1, fontSize: FontSizes.sm },
});
