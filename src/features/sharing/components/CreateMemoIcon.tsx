/*
 * Draws a plus in a rounded frame. The frame takes its side from TARGET_AVATAR, the size of the
 * real avatars, so this cell keeps in line with its neighbours when that size changes. It handles
 * no press itself: the cell around it has to.
 */
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { TARGET_AVATAR } from './ShareItemComponent';

/** Stands where a target's avatar would, in the cell that creates a memo chat. */
export function CreateMemoIcon() {
  const { color } = useTheme();
  return (
    <View style={[styles.frame, { borderColor: color.interface[40] }]}>
      <Plus size={normalize(24)} color={color.primary} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    ...globalStyles.center,
    width: TARGET_AVATAR,
    height: TARGET_AVATAR,
    borderWidth: 1,
    borderRadius: normalize(16),
  },
});
