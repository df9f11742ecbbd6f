import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';

export interface AppRoute {
  name: ScreenName;
  options?: NativeStackNavigationOptions;
}

export const still: NativeStackNavigationOptions = { animation: 'none' };
export const rising: NativeStackNavigationOptions = { animation: 'fade_from_bottom' };
export const seeThrough: NativeStackNavigationOptions = { presentation: 'transparentModal' };

export const route = (key: keyof typeof ScreenConstant, options?: NativeStackNavigationOptions): AppRoute => ({
  name: ScreenConstant[key],
  options,
});
