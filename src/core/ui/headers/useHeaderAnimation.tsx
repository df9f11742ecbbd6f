import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
  type AnimatedStyle,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';
import { HeaderSize, normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { MyHeader, type MyHeaderProps } from './MyHeader';

type LayerStyle = StyleProp<AnimatedStyle<StyleProp<ViewStyle>>>;

interface HeaderOptions extends MyHeaderProps {
  /** Also shows the title while the header is transparent. */
  showTitleAtTopHeader?: boolean;
  /** Adds a dark gradient behind the transparent header, for bright pictures. */
  showGradient?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Keeps white icons readable on a bright picture. */
export function GradientHeaderBackground({ style }: { style?: LayerStyle }) {
  const { top } = useSafeAreaInsets();
  return (
    <Animated.View pointerEvents="none" style={[styles.gradient, { height: top + HeaderSize + 30 }, style]}>
      <Svg width="100%" height="100%">
        <LinearGradient id="shade" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="black" stopOpacity={0.7} />
          <Stop offset="1" stopColor="black" stopOpacity={0} />
        </LinearGradient>
        <Rect width="100%" height="100%" fill="url(#shade)" />
      </Svg>
    </Animated.View>
  );
}

function HeaderLayers({
  options,
  fadeOut,
  fadeIn,
}: {
  options: HeaderOptions;
  fadeOut: LayerStyle;
  fadeIn: LayerStyle;
}) {
  const { showTitleAtTopHeader, showGradient, containerStyle, ...header } = options;
  const { color } = useTheme();
  const { top } = useSafeAreaInsets();
  const back = <ArrowLeft size={normalize(24)} color={color.interface[80]} />;
  return (
    <>
      {showGradient && <GradientHeaderBackground style={fadeOut} />}
      <Animated.View style={[styles.layer, fadeOut, containerStyle, { paddingTop: top }]}>
        <MyHeader hideLine leftCustomComponent={back} {...header} title={showTitleAtTopHeader ? header.title : ''} />
      </Animated.View>
      <Animated.View style={[styles.layer, { backgroundColor: 'white', paddingTop: top }, fadeIn, containerStyle]}>
        <MyHeader leftCustomComponent={back} {...header} />
      </Animated.View>
    </>
  );
}

/**
 * A header that is transparent at the top of a page and turns solid on scroll. `animatedValue` is a shared value: read
 * it in animated styles only.
 */
export function useHeaderAnimation() {
  const animatedValue = useSharedValue(0);
  const onScrollHandler = useAnimatedScrollHandler(event => {
    animatedValue.set(event.contentOffset.y);
  });
  // The invisible variant gets `display: none`, so that it takes no touches and screen readers find one header.
  const fadeOut = useAnimatedStyle(() => {
    const opacity = interpolate(animatedValue.get() || 0, [0, 20], [1, 0], Extrapolation.CLAMP);
    return { opacity, display: opacity > 0 ? 'flex' : 'none' };
  });
  const fadeIn = useAnimatedStyle(() => {
    const opacity = interpolate(animatedValue.get() || 0, [10, 60], [0, 1], Extrapolation.CLAMP);
    return { opacity, display: opacity > 0 ? 'flex' : 'none' };
  });
  const renderHeader = (options: HeaderOptions): ReactNode => (
    <HeaderLayers options={options} fadeOut={fadeOut} fadeIn={fadeIn} />
  );
  return { animatedValue, onScrollHandler, renderHeader };
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, width: '100%', zIndex: 99 },
  gradient: { position: 'absolute', top: 0, width: '100%', zIndex: 1 },
});
