import { scheduleOnRN } from 'react-native-worklets';
import { saveFontScale } from '@/core/storage/settings';
import { getInputFontSize } from '@/core/ui/fontScale';
import { FontSizes } from '@/core/ui/sizes';
import { GroupType } from '../constants/groupTypes';

/** Notes in memo folders are written larger. */
const MEMO_FACTOR = 1.5;

/**
 * The font size of a message. It is a worklet, so animated styles can call it. Bubbles pass false for `isSaved`: a room
 * still mounted under the settings screen would otherwise save its old scale again.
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
