import { startOfLetter } from '@/core/utils/combiningMarks';

/** Truncates without cutting an emoji in two, which would render as a box or as another one. */
export const beginningOf = (text: string, length: number) => text.slice(0, startOfLetter(text, length));
