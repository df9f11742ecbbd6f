import type {
  NavigationAction,
  ParamListBase,
  RouterConfigOptions,
  StackNavigationState,
  Router,
} from '@react-navigation/core';
import { isDeepEqual } from '@/core/utils/values';
import { ScreenConstant } from './screenConstant';

type Stack = StackNavigationState<ParamListBase>;
type Page = Stack['routes'][number];

/** The keys of the pages with a form in which something is entered. */
const unsaved = new Set<string>();

/** Call it when something is entered in a page's form. Returns what to call when that is saved or given up. */
export function noteUnsaved(pageKey: string) {
  unsaved.add(pageKey);
  return () => void unsaved.delete(pageKey);
}

export const hasUnsaved = () => unsaved.size > 0;

/** For when everything may close: the person has agreed to it, or isn't signed in any more. */
export const forgetUnsaved = () => unsaved.clear();

const isUnsaved = ({ key }: Page) => unsaved.has(key);

/** A form that is open for something else isn't what is meant, and mustn't get its parameters. */
function isOtherForm(stack: Stack, name: string | undefined, params: object = {}) {
  const page = stack.routes.findLast(each => each.name === name);
  return page && isUnsaved(page) && !isDeepEqual(page.params ?? {}, params);
}

/** What closes pages, and leads back to one that is open. Everything else opens a page. */
const goingBack = new Set(['GO_BACK', 'POP', 'POP_TO_TOP']);

function withForms(before: Stack, after: Stack, { type }: NavigationAction): Stack {
  const isLeft = (page: Page) => isUnsaved(page) && !after.routes.some(({ key }) => key === page.key);
  // Only the form in front goes back by a single step, and it has asked before.
  const kept = before.routes.filter(isLeft).filter(page => type !== 'GO_BACK' || page !== before.routes[before.index]);
  if (kept.length === 0) return after;
  const front = after.routes.at(-1)!;
  const isOpened = !goingBack.has(type) && front.name !== ScreenConstant.MAIN;
  const routes = isOpened ? [...after.routes.slice(0, -1), ...kept, front] : [...after.routes, ...kept];
  return { ...after, routes, index: routes.length - 1 };
}

/**
 * The root stack's rule for forms: one in which something is entered is closed by nothing but its own ways out. Whatever
 * would close it leaves it where it is, and opens the new page above it.
 */
export const keepForms = <Action extends NavigationAction>(router: Router<Stack, Action>) => ({
  getStateForAction(before: Stack, action: Action, options: RouterConfigOptions) {
    const { name, params } = (action.payload ?? {}) as { name?: string; params?: object };
    const opensAnother = action.type === 'NAVIGATE' && isOtherForm(before, name, params);
    const asked = opensAnother ? { ...action, type: 'PUSH', payload: { name, params } } : action;
    const after = router.getStateForAction(before, asked, options as never);
    return after && withForms(before, router.getRehydratedState(after, options as never), action);
  },
  getStateForRouteFocus: (before: Stack, key: string) =>
    withForms(before, router.getStateForRouteFocus(before, key), { type: 'POP' }),
});
