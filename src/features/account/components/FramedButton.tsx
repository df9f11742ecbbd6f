/*
 * Provides the framed box for small buttons and one ready use of it, which opens the font size
 * settings. The box takes its colours from the theme, so it is redrawn when they change.
 */
import ALargeSmall from 'lucide-react-native/icons/a-large-small';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface FramedButtonProps {
  onPress: () => void;
  'aria-label': string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The small boxes at the top of the screens before the sign-in. */
export function FramedButton({ style, ...props }: FramedButtonProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      hitSlop={hitSlop}
      {...props}
      style={[
        {
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          gap: Spacing.xxs,
          height: normalize(36),
          minWidth: normalize(36),
          paddingHorizontal: Spacing.xls,
          borderWidth: 1,
          borderRadius: normalize(8),
          borderColor: color.interface[30],
          backgroundColor: color.interface[0],
        },
        style,
      ]}
    />
  );
}

export function FontSizeButton() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <FramedButton
      aria-label={t('title_font_size_setting')}
      onPress={() => navigate(ScreenConstant.SETTING_FONT_SIZE_SCREEN)}
    >
      <ALargeSmall size={normalize(22)} color={color.text[80]} />
    </FramedButton>
  );
}
