import { buildAustralianRegions } from './australianRegions';
import { koreanRegions } from './koreanRegions';
import type { Province } from './regionTree';
import { buildVietnameseRegions } from './vietnameseRegions';

const SEOUL = 9;

export const SelectAddressData = koreanRegions;
export const DefaultSelectAddress = koreanRegions.find(province => province.id === SEOUL);

const builders = new Map([
  ['VN', buildVietnameseRegions],
  ['AU', buildAustralianRegions],
]);
const built = new Map<string, readonly Province[]>();

/** By country code; other countries show Korea's. A tree is built when it is first asked for, and then kept. */
export function getProvinceListData(countryCode?: string | null): readonly Province[] {
  const build = builders.get(countryCode ?? '');
  if (!build || !countryCode) return koreanRegions;
  const tree = built.get(countryCode) ?? build();
  built.set(countryCode, tree);
  return tree;
}

export const LanguageTranslatorList = [
  { name: 'Korea, Republic of South Korea', flag: '🇰🇷', code: 'KR', dial_code: '+82' },
  { name: 'United States', flag: '🇺🇸', code: 'US', dial_code: '+1' },
];
