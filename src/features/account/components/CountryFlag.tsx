import { View } from 'react-native';
import { getCountryFlagUrl } from '@/core/network/mediaUrls';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { normalize } from '@/core/ui/sizes';

interface CountryFlagProps {
  /** ISO code. */
  code?: string;
  width?: number;
  height?: number;
}

/** Keeps its place while the picture is on its way, so that nothing beside it jumps. */
export const CountryFlag = ({ code, width = normalize(28), height = normalize(20) }: CountryFlagProps) => (
  <View aria-hidden style={{ width, height, borderRadius: normalize(3), overflow: 'hidden' }}>
    {code && <MySvgUri key={code} uri={getCountryFlagUrl(code)} width={width} height={height} />}
  </View>
);
