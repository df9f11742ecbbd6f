import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { DevelopingScreen } from '../screens/DevelopingScreen';

export interface AppRoute {
  name: ScreenName;
  screen: ComponentType;
  options?: NativeStackNavigationOptions;
}

export const still: NativeStackNavigationOptions = { animation: 'none' };
export const rising: NativeStackNavigationOptions = { animation: 'fade_from_bottom' };
export const seeThrough: NativeStackNavigationOptions = { presentation: 'transparentModal' };

export const route = (
  key: keyof typeof ScreenConstant,
  screen: ComponentType = DevelopingScreen,
  options?: NativeStackNavigationOptions,
): AppRoute => ({ name: ScreenConstant[key], screen, options });
