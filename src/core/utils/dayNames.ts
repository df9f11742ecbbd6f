import i18n, { type Translate } from '@/core/i18n/i18n';

/** Names come from the text tables, not from the platform's locale. Weeks begin on Monday. */
const namesOf = (stem: string, count: number, t: Translate) =>
  Array.from({ length: count }, (_, index) => t(`${stem}_${index + 1}`));

export const dayNames = (t: Translate) => namesOf('title_app_date_day_names', 7, t);
export const dayNamesShort = () => namesOf('title_app_date_day_names_short', 7, i18n.t);
export const monthNames = (t: Translate) => namesOf('title_app_date_month_names', 12, t);
export const monthNamesShort = (t: Translate) => namesOf('title_app_date_month_names_short', 12, t);
export const today = (t: Translate) => t('title_app_date_today');
