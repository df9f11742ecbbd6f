/*
 * Turns a stored gender into its translated name, for one person or for a list to choose from.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import { GenderType } from '../constants/gender';

const names = new Map<unknown, string>([
  [GenderType.MALE, 'menu_user_gender_type_male'],
  [GenderType.FEMALE, 'menu_user_gender_type_female'],
]);

/**
 * Null, undefined and unknown values get the text for "other".
 */
const keyOf = (gender: unknown) => names.get(gender) ?? 'menu_user_gender_type_other';

/**
 * `emptyIfNone` covers 0 as well as null and undefined.
 */
export const getGenderName = (gender?: number | null, emptyIfNone = false) =>
  emptyIfNone && !gender ? '' : i18n.t(keyOf(gender));

/** What a person can say of themselves. */
export const getGenderModelList = (t: Translate) =>
  [GenderType.MALE, GenderType.FEMALE, GenderType.OTHER].map(type => ({ type, name: t(keyOf(type)) }));
