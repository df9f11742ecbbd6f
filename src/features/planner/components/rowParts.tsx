import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { replaceWithBackground } from '@/features/chat/functions/searchHits';
import { useEventPriorityData } from '../hooks/useEventPriorityData';

/* What the row of the day list and the row under the range calendar share. */

interface RowFrameProps {
  label: string;
  isWhite?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** The row's own button lies behind its content, because a button must not contain other buttons. */
export function RowFrame({ label, isWhite, onPress, children }: RowFrameProps) {
  const { color } = useTheme();
  return (
    <View
      style={[styles.row, { backgroundColor: color.interface[isWhite ? 0 : 20], borderColor: color.interface[30] }]}
    >
      <MyPressable aria-label={label.slice(0, LONGEST_TITLE)} onPress={onPress} style={StyleSheet.absoluteFill} />
      {children}
    </View>
  );
}

export function PriorityBox({
  priority,
  isDimmed,
  children,
}: {
  priority: string;
  isDimmed: boolean;
  children?: ReactNode;
}) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const colors = useEventPriorityData().getEventPriority(priority, t);
  return (
    <View style={[styles.priority, { backgroundColor: isDimmed ? '#E6E6E6' : colors?.backgroundColor }]}>
      <MyTextBold
        autolink={false}
        numberOfLines={1}
        style={[styles.letter, { color: isDimmed ? color.text[40] : (colors?.color ?? color.text[80]) }]}
      >
        {priority}
      </MyTextBold>
      {children}
    </View>
  );
}

/** More than fits into any row. */
const LONGEST_TITLE = 200;

/** One line that is clipped at the edge, so that no row has to measure its text. */
export function RowTitle({ title, isDimmed, highlight }: { title: string; isDimmed: boolean; highlight?: string }) {
  const { color } = useTheme();
  const line = title.slice(0, LONGEST_TITLE).replace(/\s+/g, ' ');
  return (
    <View style={styles.titleBox}>
      <MyTextMedium
        autolink={false}
        markup={replaceWithBackground(line, highlight)}
        numberOfLines={1}
        colorHighlight={color.primaryContrast}
        backgroundColorHighlight={color.primary}
        style={[styles.title, { color: color.text[isDimmed ? 60 : 80] }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    marginHorizontal: Spacing.md,
    marginBottom: Spacing.xs,
    borderWidth: 1,
    borderRadius: RadiusSizes.xs,
    overflow: 'hidden',
  },
  priority: {
    width: normalize(60),
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: Spacing.xxs,
    pointerEvents: 'none',
  },
  letter: { fontSize: normalize(36), lineHeight: normalize(42), marginTop: 0, paddingBottom: 0 },
  titleBox: { flexGrow: 1, flexShrink: 1, height: normalize(22), overflow: 'hidden', pointerEvents: 'none' },
  title: {
    position: 'absolute',
    width: 4000,
    maxWidth: 4000,
    lineHeight: normalize(22),
    marginTop: 0,
    paddingBottom: 0,
  },
});
