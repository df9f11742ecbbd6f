import type { TextTable } from '../tables';

/** All texts show in English. The choice still tells the server which language to translate into. */
export const pt: TextTable = {};
