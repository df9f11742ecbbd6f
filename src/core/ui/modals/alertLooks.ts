/*
 * Maps an alert style to a colour and a font weight; a missing or unknown style gets the default
 * look.
 */
import type { Theme } from '../theme/theme';
import { MyAlertType } from './alertOptions';

export function getColorWithStyle(style: string | undefined, { color }: Theme) {
  if (style === MyAlertType.CANCEL) return 'gray';
  return style === MyAlertType.DESTRUCTIVE ? color.accents.primary : color.secondary;
}

export const getFontWeight = (style?: string) => (style === MyAlertType.CANCEL ? '400' : '500');
