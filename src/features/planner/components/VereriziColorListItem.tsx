import Check from 'lucide-react-native/icons/check';
import type { StyleProp, ViewStyle } from 'react-native';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface VereriziColorListItemProps {
  colorItem: string;
  /** Ignored. */
  index?: number;
  isSelected?: boolean;
  updateColor: (color: string) => void;
  style?: StyleProp<ViewStyle>;
  checkedSize?: number;
}

const SIZE = normalize(32);

/** A round colour swatch. Put a set of them into a `radiogroup`. */
export function VereriziColorListItem(props: VereriziColorListItemProps) {
  const { colorItem, isSelected = false, checkedSize = 21 } = props;
  const { color } = useTheme();
  const choose = () => props.updateColor(colorItem);
  return (
    <TouchableOpacity
      role="radio"
      aria-checked={isSelected}
      aria-label={colorItem}
      onPress={choose}
      {...spaceKey(choose)}
      style={[
        globalStyles.center,
        { width: SIZE, height: SIZE, borderRadius: SIZE, backgroundColor: colorItem },
        props.style,
      ]}
    >
      {isSelected && <Check size={normalize(checkedSize)} color={color.text[0]} />}
    </TouchableOpacity>
  );
}
