import type { NavigationProp } from '@react-navigation/core';
import type { ScreenName } from './screenConstant';

/**
 * The parameters of every built route, by route name. A screen adds its own line in its own file:
 * `declare module '@/core/navigation/routeParams' { interface RouteParams { [ScreenConstant.CHAT]: ChatParams } }`
 */
export interface RouteParams {}

/** For a screen that takes no parameters. */
export type NoParams = Record<string, never>;

/** A route that isn't built yet takes any record. Its callers are checked as soon as its screen declares a type. */
export type ParamsOf<Name extends ScreenName> = Name extends keyof RouteParams ? RouteParams[Name] : object;

/** The parameters as the argument of a call: it can be left out when none of them is required. */
export type ParamsArgument<Name extends ScreenName> =
  {} extends ParamsOf<Name> ? [params?: ParamsOf<Name>] : [params: ParamsOf<Name>];

/** The type argument of `useNavigation` in a screen that calls `setParams`. */
export type OwnNavigation<Name extends keyof RouteParams> = NavigationProp<Pick<RouteParams, Name>, Name>;
