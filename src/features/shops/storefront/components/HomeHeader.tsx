/*
 * Draws a header that lies over the list and shrinks as `scrollValue` grows. The animated styles
 * read that one shared value, so bar, area and search box move together without a React render per
 * scroll step. Movement and size follow `HOME_HEADER_RANGE`, while the fades and the area's text
 * colour follow the separate `FADE_RANGE`. Pressing the area opens the district chooser, and
 * pressing the box opens the product search.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Store from 'lucide-react-native/icons/store';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyTextAnimated } from '@/core/ui/layout/animatedComponents';
import { FontSizes, normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import type { Theme } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { AreaSelection } from '@/features/addresses/functions/areaSelection';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { getCity } from '../functions/homeArea';
import { HEADER_HEIGHT, HOME_HEADER_RANGE } from './homeHeaderSizes';
import { HomeSearchView } from './HomeSearchView';

/**
 * Height of the collapsed bar below the safe area inset, which is added later.
 */
const COLLAPSED_HEIGHT = normalize(50);
const SEARCH_WIDTH = SCREEN_WIDTH - normalize(32);
/**
 * Expanded height first, collapsed height second. The order must match that of
 * `HOME_HEADER_RANGE`.
 */
const SEARCH_HEIGHTS = [normalize(44), normalize(36)];
/**
 * How far the box climbs. It starts at `top + normalize(48)`, so it ends just under the inset,
 * inside the collapsed bar.
 */
const SEARCH_RISE = normalize(44);
/**
 * Scroll distance over which the store icon vanishes and the colours of the area change over.
 */
const FADE_RANGE = [0, 100];

interface HomeHeaderProps {
  /** How far the list below has been scrolled. */
  scrollValue?: SharedValue<number>;
  provinces?: AreaSelection;
  country: string;
  /** Nothing can be pressed. */
  isPreview?: boolean;
  /** A business's own colours. */
  customerTheme?: Theme;
}

/** The head of the customers' home. While the list scrolls, the search box moves up beside the chosen area. */
export function HomeHeader({ scrollValue, provinces, country, isPreview, customerTheme }: HomeHeaderProps) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  // A customer theme replaces the app's theme as a whole. The two are not merged colour by colour.
  const { color } = customerTheme ?? theme;
  const { primary, primaryContrast } = color;
  const light = color.interface[0];

  const bar = useAnimatedStyle(() => {
    // Without a scroll value the header stays at its expanded look.
    const scrolled = scrollValue?.get() ?? 0;
    // Both heights include the inset, so the bar reaches behind the status bar in either state.
    // Clamping keeps the height between the two when the list is pulled past its top or scrolled
    // far down.
    const heights = [top + HEADER_HEIGHT, top + COLLAPSED_HEIGHT];
    return {
      height: interpolate(scrolled, HOME_HEADER_RANGE, heights, Extrapolation.CLAMP),
      backgroundColor: interpolateColor(scrolled, HOME_HEADER_RANGE, [primary, light]),
    };
  }, [scrollValue, top, primary, light]);
  // Partner of `fadingIn`: at a scroll of 25 this gives an opacity of 0.75 and the other 0.25. The
  // chevron takes its colour as a plain prop, so two copies lie on top of each other and
  // cross-fade.
  const fadingOut = useAnimatedStyle(
    () => ({ opacity: interpolate(scrollValue?.get() ?? 0, FADE_RANGE, [1, 0]) }),
    [scrollValue],
  );
  const fadingIn = useAnimatedStyle(
    () => ({ opacity: interpolate(scrollValue?.get() ?? 0, FADE_RANGE, [0, 1]) }),
    [scrollValue],
  );
  // Text can change colour in place, so it needs no second copy. The colours are listed as
  // dependencies so that a change of theme reaches the animation.
  const areaText = useAnimatedStyle(
    () => ({ color: interpolateColor(scrollValue?.get() ?? 0, FADE_RANGE, [primaryContrast, primary]) }),
    [scrollValue, primaryContrast, primary],
  );
  // Once collapsed, the area takes 0.4 and the search box 0.5 of `SEARCH_WIDTH`, which leaves a
  // tenth between and around them. Widening one means narrowing the other.
  const areaBox = useAnimatedStyle(() => {
    const widths = [0.5 * SEARCH_WIDTH, 0.4 * SEARCH_WIDTH];
    return { width: interpolate(scrollValue?.get() ?? 0, HOME_HEADER_RANGE, widths, Extrapolation.CLAMP) };
  }, [scrollValue]);
  // The box is centred by the header, so shifting it left by a quarter of the screen puts its
  // centre at a quarter. On a screen 400 wide, with `normalize(32)` being 32, the width falls from
  // 368 to 184 and the centre moves from 200 to 100, so the box ends up between 8 and 192.
  const search = useAnimatedStyle(() => {
    const between = (from: number, to: number) =>
      interpolate(scrollValue?.get() ?? 0, HOME_HEADER_RANGE, [from, to], Extrapolation.CLAMP);
    return {
      width: between(SEARCH_WIDTH, 0.5 * SEARCH_WIDTH),
      height: between(SEARCH_HEIGHTS[0]!, SEARCH_HEIGHTS[1]!),
      transform: [{ translateX: between(0, -0.25 * SCREEN_WIDTH) }, { translateY: between(0, -SEARCH_RISE) }],
    };
  }, [scrollValue]);

  // Shared by both chevrons, which must be equally large to cover each other exactly.
  const chevron = { size: normalize(18) };
  return (
    <View style={styles.header}>
      <Animated.View style={[styles.bar, { paddingTop: top + Spacing.xxs }, bar]}>
        <Animated.View style={fadingOut}>
          <Store size={normalize(28)} color={primaryContrast} fill={primary} />
        </Animated.View>
        <Animated.View style={[styles.area, areaBox]}>
          <MyTouchableOpacity
            disabled={isPreview}
            onPress={() => navigate(ScreenConstant.CHOOSE_DISTRICT, { provinces, country })}
            style={styles.areaButton}
          >
            <MyTextAnimated autolink={false} numberOfLines={1} style={[styles.areaText, areaText]}>
              {getCity(provinces, country)}
            </MyTextAnimated>
            <View>
              <Animated.View style={fadingOut}>
                <ChevronDown {...chevron} color={primaryContrast} />
              </Animated.View>
              <Animated.View style={[StyleSheet.absoluteFill, fadingIn]}>
                <ChevronDown {...chevron} color={primary} />
              </Animated.View>
            </View>
          </MyTouchableOpacity>
        </Animated.View>
      </Animated.View>
      <HomeSearchView
        scrollValue={scrollValue}
        customerTheme={customerTheme}
        placeHolder={t('hint_home_search')}
        disabled={isPreview}
        onPress={() => openShopScreen('SEARCH_PRODUCT', { is_from_home: true })}
        style={[styles.search, { top: top + normalize(48) }, search]}
      />
    </View>
  );
}

/**
 * The header is positioned absolutely and takes no room in the layout, so the content beneath has
 * to leave space for it.
 */
const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 1, alignItems: 'center' },
  bar: { width: '100%', flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: Spacing.md },
  area: { marginTop: Spacing.xs, alignItems: 'flex-end' },
  areaButton: { flexDirection: 'row', alignItems: 'center' },
  areaText: { flexShrink: 1, fontSize: FontSizes.sm, textAlign: 'right' },
  search: { position: 'absolute', zIndex: 1 },
});
