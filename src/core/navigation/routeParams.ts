import type { NavigationProp } from '@react-navigation/core';

/**
 * The parameters of every route, by route name. A screen adds its own line in its own file:
 * `declare module '@/core/navigation/routeParams' { interface RouteParams { [ScreenConstant.CHAT]: ChatParams } }`
 */
export interface RouteParams {}

/** For a screen that takes no parameters. */
export type NoParams = Record<string, never>;

/** Routes that have a screen. `ScreenConstant` has a few names more, which nothing opens. */
export type RouteName = keyof RouteParams;

/** The parameters as the argument of a call: it can be left out when none of them is required. */
export type ParamsArgument<Name extends RouteName> = {} extends RouteParams[Name]
  ? [params?: RouteParams[Name]]
  : [params: RouteParams[Name]];

/** The type argument of `useNavigation` in a screen that calls `setParams`. */
export type OwnNavigation<Name extends keyof RouteParams> = NavigationProp<Pick<RouteParams, Name>, Name>;
