import type { TextTable } from '../tables';

export const ru: TextTable = {
  title_setting_languages: 'Язык',
};
