import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { toQR } from 'toqr';
import { globalStyles } from '../globalStyles';

/** The highest error correction level, because a picture may cover the centre. */
const HIGH = 2;

interface QrCodeProps {
  text: string;
  size: number;
  /** The white margin that scanners need to detect the code. */
  quietZone: number;
  color?: string;
  /** Over the middle; no wider than a quarter of the code. */
  children?: ReactNode;
}

export function QrCode({ text, size, quietZone, color = 'black', children }: QrCodeProps) {
  const modules = toQR(text, HIGH);
  const count = Math.sqrt(modules.length);
  const dark = Array.from(modules, (isDark, i) => (isDark ? `M${i % count} ${Math.floor(i / count)}h1v1h-1z` : ''));
  return (
    <View style={{ padding: quietZone, backgroundColor: 'white' }}>
      <Svg width={size} height={size} viewBox={`0 0 ${count} ${count}`} role="img" aria-label="QR">
        <Path d={dark.join('')} fill={color} />
      </Svg>
      {children && <View style={[globalStyles.absoluteFill, globalStyles.center]}>{children}</View>}
    </View>
  );
}
