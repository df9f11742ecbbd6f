import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { globalStyles } from '../globalStyles';
import { FontSizes, normalize, RadiusSizes } from '../sizes';
import { MyTextBoldWhite } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { useIsInFront } from '../useIsInFront';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** An empty text hides the letter. */
    [EmitEventConstant.ALPHABET_POPUP]: { data: string };
  }
}

/** Shows the letter that a list was scrolled to, large in the centre of its parent. */
export function AlphabetPopup() {
  const { color } = useTheme();
  const isInFront = useIsInFront();
  const [letter, setLetter] = useState('');
  useEmitter(EmitEventConstant.ALPHABET_POPUP, payload => {
    if (isInFront()) setLetter(payload?.data ?? '');
  });
  if (!letter) return null;
  return (
    <View aria-hidden pointerEvents="none" style={[StyleSheet.absoluteFill, globalStyles.center]}>
      <View style={[styles.box, { backgroundColor: color.interface[60] }]}>
        <MyTextBoldWhite style={{ fontSize: FontSizes.xl }}>{letter}</MyTextBoldWhite>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { ...globalStyles.center, width: normalize(50), height: normalize(50), borderRadius: RadiusSizes.md },
});
