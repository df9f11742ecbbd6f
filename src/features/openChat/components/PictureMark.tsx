/*
 * Draws a pill with an icon and an optional line of text, to be laid over a picture by the caller.
 */
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXxs } from '@/core/ui/text/textVariants';

/**
 * Without a label the view gets neither a role nor an aria-label, since spreading undefined adds
 * no props.
 */
interface PictureMarkProps {
  Icon: LucideIcon;
  /** What the icon means, for screen readers. */
  label?: string;
  text?: string;
  /**
   * Applied after the pill's own style, so it can replace the ground as well as add a position.
   */
  style?: StyleProp<ViewStyle>;
}

/** A small white icon on a dark ground, readable over any picture. */
export const PictureMark = ({ Icon, label, text, style }: PictureMarkProps) => (
  <View {...(label && { role: 'img', 'aria-label': label })} style={[styles.mark, style]}>
    <Icon size={normalize(12)} color="white" />
    {text ? (
      <MyTextMediumXxs autolink={false} numberOfLines={1} style={styles.text}>
        {text}
      </MyTextMediumXxs>
    ) : null}
  </View>
);

/**
 * The radius is half the height, 10 to 20, which keeps the ends round.
 */
const styles = StyleSheet.create({
  mark: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxxs,
    height: normalize(20),
    paddingHorizontal: Spacing.xxs,
    borderRadius: normalize(10),
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  text: { flexShrink: 1, color: 'white', marginTop: 1 },
});
