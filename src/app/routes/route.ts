import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { RouteName } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export interface AppRoute {
  name: RouteName;
  options?: NativeStackNavigationOptions;
}

export const still: NativeStackNavigationOptions = { animation: 'none' };
export const rising: NativeStackNavigationOptions = { animation: 'fade_from_bottom' };
export const seeThrough: NativeStackNavigationOptions = { presentation: 'transparentModal' };

type Names = typeof ScreenConstant;
type RouteKey = { [Key in keyof Names]: Names[Key] extends RouteName ? Key : never }[keyof Names];

export const route = (key: RouteKey, options?: NativeStackNavigationOptions): AppRoute => ({
  name: ScreenConstant[key],
  options,
});
