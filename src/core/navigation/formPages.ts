import { CommonActions, NavigationRouteContext } from '@react-navigation/core';
import { use, useEffect, useRef } from 'react';
import { forgetAttempt } from '@/core/storage/keptAttempts';
import { forgetDraft, getKeptDraft, keepDraft } from '@/core/storage/keptDrafts';
import { handleDiscardEditingPress } from './discardEditing';
import { canGoBack, goBack, navigationRef, onGotoHome, replace } from './navigation';
import { findUnsaved, openForms, type OpenForm } from './openForms';
import { ScreenConstant } from './screenConstant';

const rootStack = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);

/** Closes pages wherever they lie. */
export function closePages(keys: readonly string[]) {
  const stack = rootStack();
  const routes = stack?.routes.filter(({ key }) => !keys.includes(key));
  if (!stack || !routes || routes.length === stack.routes.length) return;
  if (routes.length === 0) replace(ScreenConstant.MAIN);
  else navigationRef.dispatch(CommonActions.reset({ ...stack, routes, index: routes.length - 1 }));
}

/** Returns the keys of the pages that showed it. */
function forget(name: string) {
  const ended = [...openForms].filter(form => form.name === name);
  for (const form of ended) openForms.delete(form);
  forgetDraft(name);
  forgetAttempt(name);
  return ended.map(({ pageKey }) => pageKey);
}

/** For what has been saved or given up: its text is gone for good, and each page that shows it closes. */
export const endForm = (name: string) => closePages(forget(name));

/** What "Back" does, in a header and on the phone: a form asks before it drops what has been entered. */
export function leavePage(): boolean {
  const form = findUnsaved(rootStack()?.routes.at(-1) ?? {});
  if (form) return handleDiscardEditingPress(true, () => endForm(form.name));
  if (!canGoBack()) return false;
  goBack();
  return true;
}

/** The way home closes all pages, so it asks for the forms beneath the one in front, too. */
export function leaveForHome() {
  const hasUnsaved = [...openForms].some(({ isChanged }) => isChanged);
  handleDiscardEditingPress(hasUnsaved, () => {
    for (const { name } of openForms) forget(name);
    onGotoHome();
  });
}

/**
 * For a page with a form that makes or changes something: what is entered stays until `endForm` or until the person
 * agrees to drop it, also when the app goes away without warning. `draft` is undefined while nothing is entered. Forms
 * with the same name are the same form. `useCheckedForm` calls this itself.
 */
export function useFormPage(name: string | undefined, draft: object | undefined) {
  const pageKey = use(NavigationRouteContext)?.key;
  const own = useRef<OpenForm>(undefined);
  useEffect(() => {
    if (!name || !pageKey) return undefined;
    // What was sent from an earlier form is another thing.
    if (!getKeptDraft(name)) forgetAttempt(name);
    const form = { name, pageKey, isChanged: false };
    own.current = form;
    openForms.add(form);
    return () => void openForms.delete(form);
  }, [name, pageKey]);

  useEffect(() => {
    const form = own.current;
    if (!form || !openForms.has(form)) return;
    form.isChanged = Boolean(draft);
    keepDraft(form.name, draft);
  }, [name, draft]);
}
