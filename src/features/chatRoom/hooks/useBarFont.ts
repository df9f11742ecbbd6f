import { getFontScale } from '@/core/storage/settings';
import { useFontScale } from '@/core/ui/fontScale';
import { FontSizes } from '@/core/ui/sizes';
import { getFontSize } from '@/features/chat/components/fontSize';
import { useChatGroup } from '@/features/chat/hooks/useChatContext';

/** The text size of the bars above the list. It follows the chat's, as far as a bar has room. */
export function useBarFont() {
  const scale = useFontScale().fontScale ?? getFontScale();
  const wanted = getFontSize(scale, useChatGroup().groupType, FontSizes.sm, false);
  const fontSize = Math.min(Math.max(wanted, FontSizes.sm), FontSizes.xl);
  return { fontSize, lineHeight: fontSize + 4 };
}
