import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { leaveForMain } from './navigation';
import type { RouteParams } from './routeParams';

/** A required parameter that wasn't checked may be missing. */
type Unchecked<Params> = {} extends Params ? Params : Partial<Params>;
type Checked<Params, Required extends keyof Params> = Unchecked<Params> & Pick<Params, Required>;

const NONE = {};

const isMissing = (value: unknown) => value === undefined || value === null || value === '';

/**
 * The parameters of the screen that contains this component. Name the ones that the screen can't do without: when one
 * of them is missing (a link or a push may lack it), the hook closes the screen and returns undefined.
 *
 *     const params = useRouteParams(ScreenConstant.CHAT, 'groupId');
 *     return params && <ChatRoom {...params} />;
 */
export function useRouteParams<Name extends keyof RouteParams>(name: Name): Unchecked<RouteParams[Name]>;
export function useRouteParams<Name extends keyof RouteParams, Required extends keyof RouteParams[Name]>(
  name: Name,
  ...required: Required[]
): Checked<RouteParams[Name], Required> | undefined;
export function useRouteParams(name: string, ...required: PropertyKey[]) {
  const params: Record<PropertyKey, unknown> = useRoute().params ?? NONE;
  const missing = required.filter(key => isMissing(params[key])).join(', ');

  useEffect(() => {
    if (!missing) return;
    console.warn(`CheckNavigation: ${name} was opened without ${missing}`);
    leaveForMain();
  }, [name, missing]);

  return missing ? undefined : params;
}
