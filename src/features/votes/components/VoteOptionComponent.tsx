import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { LineSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs, MyTextSm } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber } from '@/core/utils/number';
import { getBarPercent } from '@/features/messages/functions/pollOptions';

interface VoteOptionProps {
  title: string;
  imageUrl?: string;
  votedMember?: number | null;
  /** All who have voted. With multiple choice, a poll's bars may add up to more than the whole. */
  totalMember?: number | null;
  isExpired?: boolean;
  isVoted?: boolean;
  style?: StyleProp<ViewStyle>;
}

function colorsOf(color: Palette, { isExpired, isVoted, votedMember }: VoteOptionProps) {
  const { 0: white, 20: pale, 30: grey } = color.interface;
  const neutral = { border: grey, row: pale, bar: grey, badge: color.interface[40], count: color.text[80] };
  if (isExpired) return neutral;
  const border = isVoted ? color.primary : grey;
  if (!votedMember) return { ...neutral, border, row: white, badge: white };
  return isVoted ? { border, row: '#F6F3FC', bar: '#E6DEF8', badge: border, count: color.primaryContrast } : neutral;
}

/** One option of a poll, over a bar that shows its share of the votes. */
export function VoteOptionComponent(props: VoteOptionProps) {
  const { title, imageUrl } = props;
  const colors = colorsOf(useTheme().color, props);
  const votes = props.votedMember ?? 0;
  const percent = getBarPercent(votes, props.totalMember ?? 0);
  return (
    <View style={[styles.row, { borderColor: colors.border, backgroundColor: colors.row }, props.style]}>
      <View
        style={[styles.bar, percent < 100 && styles.barEnd, { width: `${percent}%`, backgroundColor: colors.bar }]}
      />
      <View style={styles.content}>
        {!!imageUrl && (
          <MyTouchableOpacity
            aria-label={title}
            onPress={() => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [imageUrl] })}
          >
            <MyImage
              source={getThumbnailUrl(imageUrl)}
              containerStyle={styles.picture}
              childrenError={<ErrorImageDefault />}
            />
          </MyTouchableOpacity>
        )}
        <MyTextSm autolink={false} numberOfLines={2} style={styles.title}>
          {title}
        </MyTextSm>
        <View style={[styles.badge, { backgroundColor: colors.badge }]}>
          <MyTextMediumXs style={[styles.count, { color: colors.count }]}>{formatNumber(votes)}</MyTextMediumXs>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: normalize(40), borderWidth: LineSizes.xs, borderRadius: RadiusSizes.md, overflow: 'hidden' },
  bar: { position: 'absolute', start: 0, top: 0, bottom: 0 },
  barEnd: { borderTopEndRadius: RadiusSizes.md, borderBottomEndRadius: RadiusSizes.md },
  content: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.xs },
  picture: { width: normalize(28), height: normalize(28), borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  title: { flex: 1 },
  badge: {
    ...globalStyles.center,
    minWidth: normalize(20),
    height: normalize(20),
    paddingHorizontal: Spacing.xxs,
    borderRadius: normalize(10),
  },
  count: { marginTop: 0, paddingBottom: 0 },
});
