import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInView } from '@/core/ui/useIsInFront';
import { Beating } from './Beating';

interface HeartBeatButtonProps {
  onPress?: () => void;
  size?: number;
  'aria-label'?: string;
}

/** The button that creates something on the map. Without `onPress` it is a mere picture. */
export function HeartBeatButton({ onPress, size = normalize(40), ...aria }: HeartBeatButtonProps) {
  const { color } = useTheme();
  const isInView = useIsInView();
  const sign = <Plus size={size * 0.6} strokeWidth={3} color={color.primaryContrast} />;
  return (
    <MyTouchableOpacity
      {...aria}
      aria-hidden={!onPress}
      disabled={!onPress}
      onPress={() => onPress?.()}
      style={[styles.disc, { width: size, height: size, borderRadius: size / 2, backgroundColor: color.primary }]}
    >
      {/* Beating where nobody sees it would keep the processor awake. */}
      {isInView ? <Beating>{sign}</Beating> : sign}
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({ disc: { ...globalStyles.center, ...globalStyles.shadow } });
