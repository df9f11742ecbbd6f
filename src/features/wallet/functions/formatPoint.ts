/*
 * Writes points as text with their unit; a missing number counts as zero.
 */
import { formatNumber } from '@/core/utils/number';

export const POINT_UNIT = 'V';

/** "1,234V"; below zero "- 1,234V". */
export const formatPoint = (points?: number | null) =>
  `${(points ?? 0) < 0 ? '- ' : ''}${formatNumber(Math.abs(points ?? 0))}${POINT_UNIT}`;
