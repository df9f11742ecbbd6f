import { scheduleOnRN } from 'react-native-worklets';
import { saveFontScale } from '@/core/storage/settings';
import { getInputFontSize } from '@/core/ui/fontScale';
import { FontSizes } from '@/core/ui/sizes';
import { GroupType } from '../constants/groupTypes';

/** Notes in memo folders are written larger. */
const MEMO_FACTOR = 1.5;

/**
 * The size of a message's text. Also runs in animated styles, on the thread that draws them. Bubbles pass false for
 * `isSaved`: only the person's own choice is kept, and a room below the settings would bring the old one back.
 */
export function getFontSize(
  fontScale: number,
  groupType?: string | null,
  base: number = FontSizes.sm,
  isSaved = true,
): number {
  'worklet';
  if (isSaved) scheduleOnRN(saveFontScale, fontScale);
  const size = getInputFontSize(fontScale, base);
  return groupType === GroupType.MYSELF_FOLDER ? size * MEMO_FACTOR : size;
}
