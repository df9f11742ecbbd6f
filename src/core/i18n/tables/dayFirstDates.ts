import type { TextTable } from '../tables';

/** For languages that show English texts: their readers would take the English 05/03 for the fifth of March. */
export function dayFirstDates(separator: string): TextTable {
  const day = `DD${separator}MM`;
  const date = `${day}${separator}YYYY`;
  return {
    app_date_MMDDYYYY: date,
    app_date_MMDDYYYYHHmm: `${date} HH:mm`,
    app_date_MMDDYYYYE: `${date}, E`,
    app_date_MMDDYYYYHHmmE: `${date}, HH:mm, ddd`,
    app_date_MMYYYY: `MM${separator}YYYY`,
    app_date_MMMDD: 'DD MMM',
    app_date_EEEEMMMDDYYYY: 'EEEE,DD MMM, YYYY',
    app_date_MMDD: day,
    app_lunar_date_MMDD: 'DD.MM',
  };
}
