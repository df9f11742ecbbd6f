import type { TextInputViewProps } from '@/core/ui/inputs/TextInputView';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MyPhoneInputType } from '../constants/accountTypes';

interface Framed extends Pick<TextInputViewProps, 'style' | 'leftIcon' | 'inputContainerStyle'> {
  type?: MyPhoneInputType;
}

/** The frame of a phone field: that of every field, a thinner one, or none. */
export function usePhoneFieldFrame({ type = MyPhoneInputType.LINE, style, leftIcon, inputContainerStyle }: Framed) {
  const { color } = useTheme();
  const thin = { borderWidth: normalize(0.5), borderColor: color.interface[40] };
  return {
    isBorderInput: type !== MyPhoneInputType.NONE,
    inputContainerStyle: [type === MyPhoneInputType.BORDER && thin, inputContainerStyle],
    // Beside an icon of its own the field reaches to the edges.
    style: [leftIcon ? { marginHorizontal: 0 } : undefined, style],
  };
}
