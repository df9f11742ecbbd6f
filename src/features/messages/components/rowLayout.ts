import { StyleSheet } from 'react-native';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';

export const AVATAR_SIZE = normalize(32);

/** What the frames and bubbles of all types share. */
export const rowStyles = StyleSheet.create({
  frame: { paddingVertical: Spacing.xls },
  /** With a side, below: the avatar, then the box. */
  line: { gap: Spacing.xs, paddingHorizontal: Spacing.sm },
  left: { flexDirection: 'row' },
  right: { flexDirection: 'row-reverse' },
  box: { maxWidth: '75%', flexShrink: 1 },
  fullBox: { flex: 1 },
  bubble: {
    flexShrink: 1,
    borderRadius: RadiusSizes.md,
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
  },
  /** With a side: a bubble, then the buttons that face the middle of the screen. */
  withMarks: { alignItems: 'center', gap: Spacing.xls },
});

/** Lays a row out from the message's edge of the screen inwards. */
export const sideStyle = (isMySide: boolean) => (isMySide ? rowStyles.right : rowStyles.left);
