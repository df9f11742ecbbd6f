/** What a component is given for a screen reader, and whether Android hears of it. */
import { isDeepStrictEqual } from 'node:util';
import type { Fiber } from './views';

type Props = Record<string, any>;

/** React Native's own, as they are called in the bundle. What another component does with a role is its own affair. */
const BORDER = new Set(['View', 'TextImpl', 'TouchableOpacity', 'Pressable', 'TouchableWithoutFeedback', 'TextInput']);
const STATES = ['busy', 'checked', 'disabled', 'expanded', 'selected'];
/** A browser announces these by itself, Android only as a live region. */
const ANNOUNCED = new Set(['alert', 'status']);

/** What a view gets, and what React Native's component got that renders nothing but this view. */
function givenTo(fiber: Fiber) {
  const all: Props[] = [fiber.pendingProps];
  for (let at = fiber; at.return?.child === at && !at.sibling && typeof at.return.type !== 'string'; at = at.return) {
    const { type, pendingProps } = at.return;
    if (typeof type === 'function' && BORDER.has(type.name)) all.push(pendingProps);
  }
  return all;
}

/** By the name that a component was given: what Android got in its place, and what it should have got. */
function heard(given: Props, { role, accessibilityRole, accessibilityLiveRegion: region, ...props }: Props) {
  const state = props.accessibilityState ?? {};
  const hasRole = Boolean(role ?? accessibilityRole);
  const live = given['aria-live'] === 'off' ? 'none' : given['aria-live'];
  return {
    role: [ANNOUNCED.has(given.role) ? hasRole && Boolean(region) : hasRole, true],
    'aria-pressed': [state.checked, given['aria-pressed']],
    'aria-current': [state.selected, Boolean(given['aria-current'])],
    'aria-live': [region, live],
    ...Object.fromEntries(STATES.map(name => [`aria-${name}`, [state[name], given[`aria-${name}`]]])),
  };
}

/** What Android doesn't hear of, as it stands in the source. */
export const unheard = (fiber: Fiber, native: Props) =>
  givenTo(fiber).flatMap(given =>
    Object.entries(heard(given, native))
      .filter(([name, [got, wanted]]) => given[name] != null && !isDeepStrictEqual(got, wanted))
      .map(([name]) => `${name}="${given[name]}"`),
  );
