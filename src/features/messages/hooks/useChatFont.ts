import { getFontScale } from '@/core/storage/settings';
import { useFontScale } from '@/core/ui/fontScale';
import { FontSizes } from '@/core/ui/sizes';
import { getFontSize } from '@/features/chat/components/fontSize';
import { useRoomTraits } from './useRoomTraits';

/** The size and line height of a bubble's text, by the person's font scale. Larger in a memo chat. */
export function useChatFont() {
  const { groupType } = useRoomTraits();
  const { fontScale } = useFontScale();
  const fontSize = getFontSize(fontScale ?? getFontScale(), groupType, FontSizes.sm, false);
  return { fontSize, lineHeight: fontSize + 4 };
}
