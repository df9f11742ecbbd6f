/*
 * Draws the controls that lie over the welcome pages: skip, next and start buttons and a row of
 * dots. They share one animated page position, which they read inside animated styles, so a swipe
 * moves them without a React render. The buttons pass through one wrapper that turns the position
 * into opacity and height by a table of stops. Next and start sit at the same edge and trade
 * places between the last two pages.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, withSpring, type SharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface ControlProps {
  onPress: () => void;
  /** The page in view, counted from 0. It lives on the animation's side. */
  scrollValue: SharedValue<number>;
}

/**
 * One stop per page, for five pages. The arrays of a look need one entry for each stop, so another
 * page means changing all of them together.
 */
const inputRanger = [0, 1, 2, 3, 4];
/**
 * Negative, so a button leaves upwards and comes back down.
 */
const AWAY = normalize(-120);
/**
 * Between pages 3 and 4 the two looks cross. At 3.5 both give an opacity of 0.5 and half of the
 * way out.
 */
const onAllButTheLast = { opacity: [1, 1, 1, 1, 0], offset: [0, 0, 0, 0, AWAY] };
const onTheLast = { opacity: [0, 0, 0, 0, 1], offset: [AWAY, AWAY, AWAY, AWAY, 0] };

interface StagedProps extends Pick<ControlProps, 'scrollValue'> {
  side: 'atStart' | 'atEnd';
  look: typeof onTheLast;
  children: ReactNode;
}

/** A button that isn't there must not be met by fingers, keys or screen readers either. */
function Staged({ side, look, scrollValue, children }: StagedProps) {
  const stage = useAnimatedStyle(() => {
    const page = scrollValue.get();
    // Not clamped, so pulling beyond the last page to 4.2 gives -0.2 for a leaving button, which
    // the test for more than 0 below still takes as gone.
    const opacity = interpolate(page, inputRanger, look.opacity);
    // Clamped, because at 4.2 the start button would otherwise slide below its resting place by a
    // fifth of the distance.
    const translateY = interpolate(page, inputRanger, look.offset, 'clamp');
    return { opacity, display: opacity > 0 ? 'flex' : 'none', transform: [{ translateY }] };
  });
  return <Animated.View style={[styles[side], stage]}>{children}</Animated.View>;
}

export function SkipButton({ onPress, scrollValue }: ControlProps) {
  const { t } = useTranslation();
  const contrast = useTheme().color.primaryContrast;
  return (
    <Staged side="atStart" look={onAllButTheLast} scrollValue={scrollValue}>
      <MyTouchableOpacity onPress={onPress} style={[styles.pill, styles.skip, { borderColor: contrast }]}>
        <MyTextSm style={{ color: contrast }}>{t('btn_onboarding_skip')}</MyTextSm>
      </MyTouchableOpacity>
    </Staged>
  );
}

/**
 * The button holds only an icon, so the label is what screen readers have to say. The left arrow
 * is turned by 180 degrees to point right.
 */
export function NextButton({ onPress, scrollValue }: ControlProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <Staged side="atEnd" look={onAllButTheLast} scrollValue={scrollValue}>
      <MyTouchableOpacity
        aria-label={t('btn_choose_address_next')}
        onPress={onPress}
        style={[styles.next, { backgroundColor: color.primaryContrast }]}
      >
        <ArrowLeft size={normalize(22)} color={color.primary} style={styles.turned} />
      </MyTouchableOpacity>
    </Staged>
  );
}

export function StartButton({ onPress, scrollValue }: ControlProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <Staged side="atEnd" look={onTheLast} scrollValue={scrollValue}>
      <MyTouchableOpacity
        onPress={onPress}
        style={[styles.pill, styles.start, { backgroundColor: color.primaryContrast }]}
      >
        <MyTextSm style={{ color: color.primary }}>{t('btn_onboarding_start')}</MyTextSm>
      </MyTouchableOpacity>
    </Staged>
  );
}

const DOT_SIZE = normalize(6);
const DOT_SIZE_EXPAND = normalize(16);
/**
 * Given as half a margin on either side of a dot, so that two neighbours are a whole spacing
 * apart.
 */
const DOT_SPACING = normalize(6);

function Dot({ place, scrollValue }: { place: number; scrollValue: SharedValue<number> }) {
  const look = useAnimatedStyle(() => {
    const isCurrent = scrollValue.get() === place;
    // The width springs to its new size, while the colour changes at once.
    return {
      width: withSpring(isCurrent ? DOT_SIZE_EXPAND : DOT_SIZE),
      backgroundColor: isCurrent ? '#FFFFFF' : '#B798F9',
    };
  });
  return <Animated.View style={[styles.dot, look]} />;
}

/** Which page is in view. */
export const ExpandingDot = ({
  scrollValue,
  dotCount = 3,
}: {
  scrollValue: SharedValue<number>;
  dotCount?: number;
}) => (
  <View aria-hidden style={styles.dots}>
    {Array.from({ length: dotCount }, (_, place) => (
      <Dot key={place} place={place} scrollValue={scrollValue} />
    ))}
  </View>
);

/**
 * Stretches over the full height of the parent, so that buttons of different heights are centred
 * on one line. In the row of dots `justifyContent` works sideways, which is why that style adds
 * `alignItems` for the height.
 */
const overBar: ViewStyle = { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' };

const styles = StyleSheet.create({
  atStart: { ...overBar, start: Spacing.md },
  atEnd: { ...overBar, end: Spacing.md },
  pill: { justifyContent: 'center', paddingHorizontal: Spacing.xl, borderRadius: normalize(20) },
  skip: { height: normalize(36), borderWidth: 1 },
  start: { height: normalize(40) },
  next: {
    width: normalize(40),
    height: normalize(40),
    borderRadius: normalize(20),
    alignItems: 'center',
    justifyContent: 'center',
  },
  turned: { transform: [{ rotate: '180deg' }] },
  dots: { ...overBar, start: 0, end: 0, flexDirection: 'row', alignItems: 'center' },
  dot: { height: DOT_SIZE, borderRadius: DOT_SIZE / 2, marginHorizontal: DOT_SPACING / 2 },
});
