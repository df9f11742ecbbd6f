/*
 * Draws the round map button with the location icon and hands its press to the owner; it neither
 * reads the position nor moves the map itself. The caller's `style` comes after the shared look,
 * so its values win.
 */
import LocateFixed from 'lucide-react-native/icons/locate-fixed';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { controlStyles } from './controlStyles';

interface ImageGotoMyLocationProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export function ImageGotoMyLocation({ onPress, style }: ImageGotoMyLocationProps) {
  const { t } = useTranslation();
  return (
    <MyTouchableOpacity aria-label={t('title_my_location')} onPress={onPress} style={[controlStyles.button, style]}>
      <LocateFixed size={normalize(22)} color="#4A4658" />
    </MyTouchableOpacity>
  );
}
