import type { TextTable } from '../tables';
import { dayFirstDates } from './dayFirstDates';

/** Dates apart, all texts show in English. The choice still tells the server which language to translate into. */
export const pt: TextTable = dayFirstDates('/');
