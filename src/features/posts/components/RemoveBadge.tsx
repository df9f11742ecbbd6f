/*
 * Draws a white cross on a half-transparent dark circle and calls `onPress` when pressed. Removing
 * the item is up to the caller.
 */
import X from 'lucide-react-native/icons/x';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { RemoveImageView } from '@/core/ui/forms/formKit';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';

interface RemoveBadgeProps {
  /** What is removed, for screen readers. */
  name?: string | null;
  size?: number;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** The cross at the top right corner of a picture or file. */
export function RemoveBadge({ name, size = normalize(24), style, onPress }: RemoveBadgeProps) {
  // A missing or empty `name` is dropped from the label, which is then the word for deleting
  // without a trailing colon.
  const { t } = useTranslation();
  // Everything scales with `size`: 18 gives a radius of 9 and a cross of 11.7.
  const circle = { width: size, height: size, borderRadius: size / 2, backgroundColor: 'rgba(0,0,0,0.6)' };
  return (
    <RemoveImageView
      aria-label={[t('btn_app_delete'), name].filter(Boolean).join(': ')}
      hitSlop={normalize(6)}
      style={style}
      onPress={onPress}
    >
      <View style={[globalStyles.center, circle]}>
        <X size={size * 0.65} color="white" />
      </View>
    </RemoveImageView>
  );
}
