import type { Translate } from '@/core/i18n/i18n';
import { formatNumber, isInt } from '@/core/utils/number';

/** 4 is "4.0", 4.25 is "4.3". */
export const formatStars = (stars?: number | null) => (stars ?? 0).toFixed(1);

/** 4 is "4.0". Any other number keeps its decimals. */
export const renderNumberStar = (stars?: number | null) =>
  typeof stars === 'number' && isInt(stars) ? `${stars}.0` : String(stars ?? '');

/** To the nearest tenth: 4.25 is 4.3, and 3.96 is 4. */
export const roundRating = (stars?: number | null) => Math.round((stars ?? 0) * 10) / 10;

export const formatDistance = (kilometres: number, t: Translate) =>
  ` • ${t('title_product_distance_km').format(formatNumber(kilometres))}`;
