import type { StreetMap as Contract } from './types';

export const StreetMap: Contract = undefined;
