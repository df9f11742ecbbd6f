import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { StyleSheet, View } from 'react-native';
import type { ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, withSpring, type SharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface ControlProps {
  onPress: () => void;
  /** The page in view, counted from 0. It lives on the animation's side. */
  scrollValue: SharedValue<number>;
}

const inputRanger = [0, 1, 2, 3, 4];
const AWAY = normalize(-120);
const onAllButTheLast = { opacity: [1, 1, 1, 1, 0], offset: [0, 0, 0, 0, AWAY] };
const onTheLast = { opacity: [0, 0, 0, 0, 1], offset: [AWAY, AWAY, AWAY, AWAY, 0] };

/** A button that isn't there must not be met by fingers, keys or screen readers either. */
function useStageStyle(scrollValue: SharedValue<number>, { opacity, offset }: typeof onTheLast) {
  return useAnimatedStyle(() => {
    const page = scrollValue.get();
    const shown = interpolate(page, inputRanger, opacity);
    return {
      opacity: shown,
      display: shown > 0 ? 'flex' : 'none',
      transform: [{ translateY: interpolate(page, inputRanger, offset, 'clamp') }],
    };
  });
}

export function SkipButton({ onPress, scrollValue }: ControlProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const stage = useStageStyle(scrollValue, onAllButTheLast);
  return (
    <Animated.View style={[styles.atStart, stage]}>
      <MyTouchableOpacity onPress={onPress} style={[styles.pill, styles.skip, { borderColor: color.primaryContrast }]}>
        <MyText autolink={false} style={[styles.text, { color: color.primaryContrast }]}>
          {t('btn_onboarding_skip')}
        </MyText>
      </MyTouchableOpacity>
    </Animated.View>
  );
}

export function NextButton({ onPress, scrollValue }: ControlProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const stage = useStageStyle(scrollValue, onAllButTheLast);
  return (
    <Animated.View style={[styles.atEnd, stage]}>
      <MyTouchableOpacity
        aria-label={t('btn_choose_address_next')}
        onPress={onPress}
        style={[styles.next, { backgroundColor: color.primaryContrast }]}
      >
        <ArrowLeft size={normalize(22)} color={color.primary} style={styles.turned} />
      </MyTouchableOpacity>
    </Animated.View>
  );
}

export function StartButton({ onPress, scrollValue }: ControlProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const stage = useStageStyle(scrollValue, onTheLast);
  return (
    <Animated.View style={[styles.atEnd, stage]}>
      <MyTouchableOpacity
        onPress={onPress}
        style={[styles.pill, styles.start, { backgroundColor: color.primaryContrast }]}
      >
        <MyText autolink={false} style={[styles.text, { color: color.primary }]}>
          {t('btn_onboarding_start')}
        </MyText>
      </MyTouchableOpacity>
    </Animated.View>
  );
}

const DOT_SIZE = normalize(6);
const DOT_SIZE_EXPAND = normalize(16);
const DOT_SPACING = normalize(6);

function Dot({ place, scrollValue }: { place: number; scrollValue: SharedValue<number> }) {
  const look = useAnimatedStyle(() => {
    const isCurrent = scrollValue.get() === place;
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

const overBar: ViewStyle = { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' };

const styles = StyleSheet.create({
  atStart: { ...overBar, start: Spacing.md },
  atEnd: { ...overBar, end: Spacing.md },
  pill: { justifyContent: 'center', paddingHorizontal: Spacing.xl, borderRadius: normalize(20) },
  skip: { height: normalize(36), borderWidth: 1 },
  start: { height: normalize(40) },
  text: { fontSize: FontSizes.sm },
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
