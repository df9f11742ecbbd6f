import type { TextTable } from '../tables';

export const pt: TextTable = {};
