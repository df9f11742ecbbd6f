/*
 * Covers its parent with a column of three parts: a dimmed band, a middle row and another dimmed
 * band. The middle row holds the clear window between two more bands. The window has a fixed size,
 * and the bands share the remaining space by flex. Titles or custom content go into the top and
 * bottom bands; the spinner, corner marks, custom frame and moving line go into the window.
 */
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getDynamicLink } from '@/core/storage/signInKeys';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spinner } from '@/core/ui/modals/Spinner';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSmWhite } from '@/core/ui/text/textVariants';
import { AnimatedLine, type LineLook } from './AnimatedLine';
import { MyQrComponent } from './MyQrComponent';

/**
 * One props object serves the whole mask. QrCodeMask spreads it into the titles, the corner marks
 * and AnimatedLine, so a new prop must not reuse a name that one of them reads in another sense.
 */
interface QrCodeMaskProps extends LineLook {
  /** The size of the window. */
  width?: number;
  height?: number;
  /** The corner marks. */
  showEdge?: boolean;
  edgeWidth?: number;
  edgeHeight?: number;
  /**
   * The default of 2 stands in both Edge and QrCodeMask, and the two must stay equal, because the
   * mask works out the line's margin from it.
   */
  edgeBorderWidth?: number;
  edgeColor?: string;
  showLineAnimated?: boolean;
  /** The darkness of the bands around the window. */
  overlayOpacity?: number;
  topTitle?: string;
  topTitleColor?: string;
  topTitleStyle?: StyleProp<TextStyle>;
  viewTopTitleStyle?: StyleProp<ViewStyle>;
  renderTop?: () => ReactNode;
  bottomTitle?: string;
  bottomTitleColor?: string;
  bottomTitleStyle?: StyleProp<TextStyle>;
  viewBottomTitleStyle?: StyleProp<ViewStyle>;
  renderBottom?: () => ReactNode;
  /** Drawn inside the window. */
  renderFrame?: () => ReactNode;
  isLoading?: boolean;
  maskStyle?: StyleProp<ViewStyle>;
}

const FADE_TIME = 350;
const OWN_CODE = normalize(110);

/** A dimmed band. One with content is twice as large as one without. */
function Overlay({ opacity: wanted, children }: { opacity: number; children?: ReactNode }) {
  // Starts at 0, so the camera picture is clear at first and then darkens.
  const opacity = useSharedValue(0);
  useEffect(() => {
    // Goes back to clear before the new fade, so a changed opacity does not continue from the old
    // one.
    opacity.set(0);
    opacity.set(withTiming(wanted, { duration: FADE_TIME }));
  }, [opacity, wanted]);
  // Styles just the black layer. The band's content is its sibling and stays fully opaque.
  const faded = useAnimatedStyle(() => ({ opacity: opacity.get() }), [opacity]);
  return (
    <View style={{ flex: children ? 2 : 1 }}>
      <Animated.View style={[styles.dark, faded]} />
      {children}
    </View>
  );
}

/**
 * Edge splits these names at the underscore, so a name must keep the form vertical_horizontal,
 * with the same spelling as in Edge's comparisons.
 */
const CORNERS = ['Top_Left', 'Top_Right', 'Bottom_Left', 'Bottom_Right'] as const;

function Edge({ type, ...look }: QrCodeMaskProps & { type: (typeof CORNERS)[number] }) {
  const { edgeWidth = 20, edgeHeight = 20, edgeBorderWidth: stroke = 2, edgeColor = 'white' } = look;
  // For example, 'Bottom_Left' gives 'Bottom' and 'Left': the box sits at bottom 0 and left 0 and
  // draws just its bottom and left borders, which form the corner mark.
  const [vertical, horizontal] = type.split('_');
  return (
    <View
      style={[
        { position: 'absolute', width: edgeWidth, height: edgeHeight, borderColor: edgeColor },
        vertical === 'Top' ? { top: 0, borderTopWidth: stroke } : { bottom: 0, borderBottomWidth: stroke },
        horizontal === 'Left' ? { left: 0, borderLeftWidth: stroke } : { right: 0, borderRightWidth: stroke },
      ]}
    />
  );
}

/**
 * The container fills the band and pushes the text to its lower end, next to the window.
 */
const TopTitle = ({ topTitle, topTitleColor = 'white', topTitleStyle, viewTopTitleStyle }: QrCodeMaskProps) => (
  <View style={[styles.top, viewTopTitleStyle]}>
    <MyTextSm style={[styles.title, { color: topTitleColor }, topTitleStyle]}>{topTitle}</MyTextSm>
  </View>
);

/** The hint, and the person's own code for somebody else to scan. */
function BottomTitle({ bottomTitle, bottomTitleColor = 'white', ...props }: QrCodeMaskProps) {
  const { t } = useTranslation();
  return (
    <View style={[styles.bottom, props.viewBottomTitleStyle]}>
      <MyTextSm style={[styles.title, { color: bottomTitleColor }, props.bottomTitleStyle]}>{bottomTitle}</MyTextSm>
      <View style={styles.ownCode}>
        <MyQrComponent qrCodeString={getDynamicLink()} size={OWN_CODE} isShowButton={false} />
      </View>
      <MyTextSmWhite>{t('title_search_friend_my_qr')}</MyTextSmWhite>
    </View>
  );
}

/** Lies over the camera's picture: dimmed bands around a clear window. */
export function QrCodeMask(props: QrCodeMaskProps) {
  // Width and height are handed to AnimatedLine after the spread props, so the line gets these
  // defaults when the caller sets no size.
  const { width = 260, height = 200, showEdge = true, showLineAnimated = true } = props;
  // The line's margin is the mark's stroke plus 3, so 2 + 3 = 5 by default, which grows with
  // thicker marks.
  const { overlayOpacity = 0.6, edgeBorderWidth = 2 } = props;
  // Custom content wins over the title, and a render function that returns null or undefined falls
  // back to it. With neither, the band is empty and gets flex 1 instead of 2. With 600 points left
  // above and below the window, a titled top and an empty bottom get 400 and 200.
  const top = props.renderTop?.() ?? (props.topTitle ? <TopTitle {...props} /> : undefined);
  const bottom = props.renderBottom?.() ?? (props.bottomTitle ? <BottomTitle {...props} /> : undefined);
  return (
    <View style={StyleSheet.absoluteFill}>
      <Overlay opacity={overlayOpacity}>{top}</Overlay>
      <View style={styles.middle}>
        <Overlay opacity={overlayOpacity} />
        <View style={[globalStyles.center, { width, height }, props.maskStyle]}>
          {props.isLoading && <Spinner />}
          {showEdge && CORNERS.map(type => <Edge key={type} {...props} type={type} />)}
          {props.renderFrame?.()}
          {showLineAnimated && <AnimatedLine {...props} width={width} height={height} margin={edgeBorderWidth + 3} />}
        </View>
        <Overlay opacity={overlayOpacity} />
      </View>
      <Overlay opacity={overlayOpacity}>{bottom}</Overlay>
    </View>
  );
}

/**
 * The ownCode box has a fixed size, so the label below it keeps its place even when there is no
 * link and MyQrComponent draws nothing.
 */
const styles = StyleSheet.create({
  dark: { ...globalStyles.absoluteFill, backgroundColor: 'black' },
  middle: { flexDirection: 'row' },
  top: { flex: 1, justifyContent: 'flex-end', padding: Spacing.md },
  // Close together, or a low screen's button would cover the last line.
  bottom: { alignItems: 'center', gap: Spacing.xxs, padding: Spacing.xs },
  title: { textAlign: 'center' },
  ownCode: { width: OWN_CODE, height: OWN_CODE, marginTop: Spacing.xxs },
});
