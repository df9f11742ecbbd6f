import type { TextTable } from '../tables';
import { dayFirstDates } from './dayFirstDates';

/** All other texts show in English. The choice still tells the server which language to translate into. */
export const ru: TextTable = {
  title_setting_languages: 'Язык',
  ...dayFirstDates('.'),
};
