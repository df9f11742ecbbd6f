import type Settings from 'lucide-react-native/icons/settings';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface RoundIconButtonProps {
  icon: typeof Settings;
  /** For screen readers. */
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A white, round button that stays visible over a picture. */
export function RoundIconButton({ icon: Icon, label, onPress, style }: RoundIconButtonProps) {
  const { color } = useTheme();
  const colors = { backgroundColor: color.interface[0], borderColor: color.interface[30] };
  return (
    <MyTouchableOpacity aria-label={label} onPress={() => onPress()} style={[styles.button, colors, style]}>
      <Icon size={normalize(20)} color={color.interface[80]} />
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    width: normalize(40),
    height: normalize(40),
    borderRadius: normalize(20),
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
