import { StyleSheet, View } from 'react-native';
import { getCountryFlagUrl } from '@/core/utils/files/mediaUrls';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { MySvgUri } from './MySvgUri';

interface CountryFlagProps {
  /** ISO code. */
  code?: string;
  width?: number;
  height?: number;
}

/** Reserves its size while the flag loads, to avoid a layout shift. */
export function CountryFlag({ code, width = normalize(28), height = normalize(20) }: CountryFlagProps) {
  const { color } = useTheme();
  return (
    <View aria-hidden style={[styles.flag, { width, height }]}>
      {code && <MySvgUri key={code} uri={getCountryFlagUrl(code)} width={width} height={height} />}
      {/* The border keeps a white flag visible on a white page. */}
      {code && <View style={[StyleSheet.absoluteFill, styles.flag, styles.edge, { borderColor: color.text[100] }]} />}
    </View>
  );
}

const styles = StyleSheet.create({
  flag: { borderRadius: normalize(3), overflow: 'hidden' },
  edge: { borderWidth: StyleSheet.hairlineWidth, opacity: 0.12 },
});
