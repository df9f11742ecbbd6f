/*
 * Draws one tab as a bordered box with a single line of text, which shrinks to fit, and a dot in
 * the corner when there is something to notice. It holds no state and handles no press, so both
 * selection and badge come from the parent.
 */
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface BaseTabItemProps {
  title: string;
  /** Above 0, a dot says that there is something new. */
  badge?: number;
  isSelected?: boolean;
}

/** The face of a kiosk's tab. */
export function BaseTabItem({ title, badge = 0, isSelected }: BaseTabItemProps) {
  const { color } = useTheme();
  // Background and text colour switch together. The border keeps the primary colour in either
  // state, so an unselected tab looks filled and a selected one outlined.
  const [face, ink] = isSelected ? [color.primaryLight, color.text[80]] : [color.primary, color.primaryContrast];
  return (
    <View style={[styles.tab, { backgroundColor: face, borderColor: color.primary }]}>
      <MyTextMediumXs autolink={false} numberOfLines={1} adjustsFontSizeToFit style={[styles.title, { color: ink }]}>
        {title}
      </MyTextMediumXs>
      {badge > 0 && <View style={styles.dot} />}
    </View>
  );
}

/**
 * Width and height of the dot; half of it as the radius makes a circle.
 */
const DOT = normalize(9);

const styles = StyleSheet.create({
  tab: {
    ...globalStyles.center,
    height: normalize(36),
    paddingHorizontal: Spacing.xxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  title: { textAlign: 'center' },
  // The ring keeps it visible on any colour of a shop.
  dot: {
    position: 'absolute',
    top: Spacing.xxxs,
    end: Spacing.xxxs,
    width: DOT,
    height: DOT,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: DOT / 2,
    backgroundColor: '#D20100',
  },
});
