/*
 * Draws an ellipsis icon button with a fixed label for screen readers; a press calls the optional
 * `onPress` without arguments, and without a handler the button still shows but does nothing.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** Opens the options of a post, a comment or a vote. */
export function MoreButton({ onPress }: { onPress?: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyIconButton
      aria-label={t('title_announcement_post_option')}
      icon={<Ellipsis size={normalize(20)} color={color.interface[60]} />}
      onPress={() => onPress?.()}
    />
  );
}
