import type {
  NavigationAction,
  ParamListBase,
  Router,
  RouterConfigOptions,
  StackNavigationState,
} from '@react-navigation/core';
import { isDeepEqual } from '@/core/utils/values';
import { findUnsaved } from './openForms';
import { ScreenConstant, screenNeedRemoveWhenChatOpened } from './screenConstant';

type Stack = StackNavigationState<ParamListBase>;
type Page = Stack['routes'][number];

interface Opening {
  name: string;
  params?: object;
  merge?: boolean;
  /** Whether to go back to a page that is open. Only `navigate` sets it. */
  pop?: boolean;
}

/** These show something else in place, whatever they are opened for. */
const onlyOnes = new Set<string>([
  ScreenConstant.MAIN,
  ScreenConstant.SYSTEM_MAINTENANCE,
  ScreenConstant.SYSTEM_REQUIRED_UPDATE,
  ScreenConstant.VERERIZI_SCREEN,
  ScreenConstant.WALLET_MANAGER_SCREEN,
]);

const isRoom = ({ name }: Page) => name === ScreenConstant.CHAT;
const groupOf = ({ params }: Pick<Page, 'params'>) => (params as { groupId?: string } | undefined)?.groupId;

/** It hands something to the page that has opened it, as a picker does, and is of no use to another one. */
const answers = (params: object = {}) => Object.values(params).some(value => typeof value === 'function');

/** What a page is about within its chat: its `key`, or else every other id among its parameters. */
function subjectOf(params: object = {}) {
  const { key, ...others } = params as { key?: unknown };
  const ids = Object.entries<{ id?: unknown } | null | undefined>(others).map(([name, value]) =>
    /^(?!group)(i|.*I)ds?$/.test(name) ? value : value?.id,
  );
  return String(key ?? ids.filter(Boolean).sort());
}

function isSame(page: Page, { name, params = {}, pop }: Opening, isInFront: boolean) {
  if (page.name !== name) return false;
  if (onlyOnes.has(name) || page.params === params) return true;
  // Each chat numbers its messages from one.
  if (groupOf(page) !== groupOf({ params })) return false;
  if (isRoom(page)) return true;
  // A second press on what opens a picker.
  if (answers(params)) return isInFront && !!pop;
  const subject = subjectOf(params);
  return subject ? subject === subjectOf(page.params) : isDeepEqual(page.params ?? {}, params);
}

/**
 * What stays beneath a room that opens, since there is only one. A room in front turns into the next. One further down
 * closes with all other pages but the one in front, so that "Back" leads there and then to the list. Its own pages lead
 * back to it.
 */
function beneathRoom(routes: Page[], room: Page) {
  const hasLedHere = (page: Page) =>
    screenNeedRemoveWhenChatOpened.some(name => name === page.name) &&
    !findUnsaved(page) &&
    [undefined, groupOf(room)].includes(groupOf(page));
  const pages = routes.filter(page => !hasLedHere(page));
  const place = pages.findIndex(isRoom);
  if (place < 0) return pages;
  let front = pages.length - 1;
  const goesBack = [place, front].every(i => groupOf(pages[i]!) === groupOf(room));
  if (front === place || goesBack) return pages.slice(0, place);
  while (front > place + 1 && answers(pages[front]!.params)) front -= 1;
  return [pages[0]!, ...pages.slice(front)];
}

function open(before: Stack, opening: Opening, created: Page): Stack {
  const { routes, index } = before;
  const { name, params, merge, pop } = opening;
  const paramsFor = (page: Page) => (merge ? { ...page.params, ...params } : params);
  const place = routes.findLastIndex((page, i) => isSame(page, { ...opening, params: paramsFor(page) }, i === index));
  const found = routes[place];
  const isMain = name === ScreenConstant.MAIN;
  let page = created;
  if (found && findUnsaved(found)) page = found;
  // A notification tells of something new, which a page that is pushed again fetches.
  else if (found && pop !== undefined) page = { ...found, params: paramsFor(found) };

  let staying = routes;
  if (isMain) staying = [];
  else if (isRoom(page)) staying = beneathRoom(routes, page);
  // What is opened from a room leads back there.
  else if (found && pop && place > routes.findIndex(isRoom)) staying = routes.slice(0, place);
  const others = routes.filter(each => each !== found && (staying.includes(each) || findUnsaved(each)));
  // A browser scrolls a page that is moved in the document to its start, but its list still draws the rows of before.
  const passesOthers = !isMain && routes.indexOf(others.at(-1)!) > place;
  if (passesOthers && !findUnsaved(page)) page = { ...page, key: created.key };
  return { ...before, routes: isMain ? [page, ...others] : [...others, page], index: others.length };
}

function withForms(before: Stack, after: Stack, type?: string): Stack {
  const isIn = ({ routes }: Stack, { key }: Page) => routes.some(page => page.key === key);
  // Only the form in front goes back by a single step, and it has asked before.
  const forms = before.routes.filter(
    (page, i) => findUnsaved(page) && !isIn(after, page) && !(type === 'GO_BACK' && i === before.index),
  );
  if (forms.length === 0) return after;
  const front = after.routes.at(-1)!;
  const isNew = front.name !== ScreenConstant.MAIN && !isIn(before, front);
  const routes = isNew ? [...after.routes.slice(0, -1), ...forms, front] : [...after.routes, ...forms];
  return { ...after, routes, index: routes.length - 1 };
}

/**
 * The root stack's rules, whoever opens or closes pages:
 *
 * - A page is open once for each thing. Opened again, it comes to the front.
 * - There is one room.
 * - A form in which something is entered is closed by nothing but its own ways out. Whatever else would close it leaves
 *   it where it is.
 */
export const pageRules = <Action extends NavigationAction>(router: Router<Stack, Action>) => ({
  getStateForAction(before: Stack, action: Action, options: RouterConfigOptions) {
    const ask = (asked: NavigationAction) => {
      const after = router.getStateForAction(before, asked as Action, options as never);
      return after && router.getRehydratedState(after, options as never);
    };
    if (action.type === 'NAVIGATE' || action.type === 'PUSH') {
      const opening = action.payload as unknown as Opening;
      const pushed = ask({ type: 'PUSH', payload: { name: opening.name, params: opening.params } });
      return pushed && open(before, opening, pushed.routes.at(-1)!);
    }
    const after = ask(action);
    return after && withForms(before, after, action.type);
  },
  getStateForRouteFocus: (before: Stack, key: string) => withForms(before, router.getStateForRouteFocus(before, key)),
});
