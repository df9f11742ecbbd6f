/*
 * Draws a slanted band across the upper right corner in development builds and nothing in others.
 * It ignores touches and is hidden from screen readers, so it doesn't get in the way of what it
 * covers.
 */
import { StyleSheet, View } from 'react-native';
import { isDevEnv } from '@/core/utils/identity';
import { isAndroid } from '@/core/utils/platformInfo';
import { FontSizes, normalize, Spacing } from './sizes';
import { MyTextMedium } from './text/textVariants';
import { useTheme } from './theme/ThemeProvider';

const WIDTH = normalize(110);

/** A corner ribbon that marks a development build. */
export function DevComponent() {
  const { color } = useTheme();
  if (!isDevEnv()) return null;
  return (
    <View pointerEvents="none" aria-hidden style={styles.ribbon}>
      <MyTextMedium style={{ color: color.text[0], fontSize: FontSizes.xxxs, marginEnd: Spacing.xxs }}>
        DEV
      </MyTextMedium>
    </View>
  );
}

/**
 * Subtracting half of `WIDTH` puts the ribbon's centre, around which it rotates, 12 or 18
 * normalized units from the right edge.
 */
const styles = StyleSheet.create({
  ribbon: {
    position: 'absolute',
    top: normalize(10),
    right: normalize(isAndroid() ? 12 : 18) - WIDTH / 2,
    width: WIDTH,
    height: normalize(14),
    alignItems: 'center',
    justifyContent: 'center',
    transform: [{ rotate: '45deg' }],
    backgroundColor: '#00A6FF',
    zIndex: 9999,
  },
});
