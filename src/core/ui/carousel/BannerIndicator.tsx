/*
 * Draws a small pill over the top start corner of a carousel, with its position text and, if
 * wanted, a pause switch before it and a plus button after it. It has no state: the parent passes
 * the text and the playing flag, and presses go back through the handlers. Whether `onPlayPress`
 * is set decides both which buttons appear and which chips get round ends.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { iconHitSlop } from '../buttons/hitSlop';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

interface BannerIndicatorProps {
  text: string;
  /**
   * Chooses the icon: a pause sign while playing, a play sign while stopped.
   */
  isPlaying: boolean;
  /** If set, a pause button and a plus button are shown beside the text. */
  onPlayPress?: () => void;
  /**
   * Has no effect without `onPlayPress`, because the plus button is shown only along with the
   * pause button.
   */
  onPlusPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * One segment of the pill. The passed style comes second, so it can replace the shared padding and
 * add round corners.
 */
const Chip = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[styles.chip, style]}>{children}</View>
);

/** A carousel's position label and its controls. */
export function BannerIndicator({ text, isPlaying, onPlayPress, onPlusPress, style }: BannerIndicatorProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  // Spread into each of the icons so that they keep the same size and colour.
  const icon = { size: normalize(14), color: color.interface[0] };
  // With `box-none` the row itself takes no touches, so only its chips can cover the carousel
  // beneath. The switch stands for "paused", which is why `aria-checked` is the opposite of
  // `isPlaying`. Without the buttons, the text chip is the whole pill and gets both round ends.
  return (
    <View pointerEvents="box-none" style={[styles.row, style]}>
      {onPlayPress && (
        <MyTouchableOpacity
          role="switch"
          aria-label={t('title_album_pause_status')}
          aria-checked={!isPlaying}
          hitSlop={iconHitSlop}
          onPress={onPlayPress}
        >
          <Chip style={[styles.button, styles.startRound]}>{isPlaying ? <Pause {...icon} /> : <Play {...icon} />}</Chip>
        </MyTouchableOpacity>
      )}
      <Chip style={!onPlayPress && [styles.startRound, styles.endRound]}>
        <MyText autolink={false} style={[styles.text, { color: color.text[0] }]}>
          {text}
        </MyText>
      </Chip>
      {onPlayPress && (
        <MyTouchableOpacity aria-label={t('btn_app_view_more')} hitSlop={iconHitSlop} onPress={onPlusPress}>
          <Chip style={[styles.button, styles.endRound]}>
            <Plus {...icon} />
          </Chip>
        </MyTouchableOpacity>
      )}
    </View>
  );
}

/**
 * Half the chip height of 24, so the outer ends are full half circles. Change the two together.
 */
const ROUND = normalize(12);

/**
 * Corners and position use start and end, so the pill mirrors itself in right-to-left layouts.
 * `button` sets its horizontal padding to 0 because the chip's padding would take room from the
 * icon within the fixed width.
 */
const styles = StyleSheet.create({
  row: { position: 'absolute', top: Spacing.sm, start: Spacing.sm, flexDirection: 'row', gap: normalize(1) },
  chip: {
    ...globalStyles.center,
    height: normalize(24),
    paddingHorizontal: Spacing.xs,
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  button: { width: normalize(30), paddingHorizontal: 0 },
  startRound: { borderTopStartRadius: ROUND, borderBottomStartRadius: ROUND },
  endRound: { borderTopEndRadius: ROUND, borderBottomEndRadius: ROUND },
  text: { fontSize: FontSizes.xs, paddingBottom: 0 },
});
