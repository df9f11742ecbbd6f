import type { BusinessModel } from '@/core/network/answers/business';
import { store } from '@/core/store/store';
import { updateCustomThemes } from './clientSlice';

/** Gives customers the colours of the business's brand, if it has any. */
export function updateBusinessCustomTheme({ id, franchise_brand_setting }: BusinessModel): void {
  const customTheme = franchise_brand_setting?.theme_data;
  if (customTheme) store.dispatch(updateCustomThemes([{ businessId: id, customTheme }]));
}
