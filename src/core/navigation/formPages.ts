import { CommonActions, NavigationRouteContext } from '@react-navigation/core';
import { use, useEffect, useRef } from 'react';
import { forgetAttempt } from '@/core/storage/keptAttempts';
import { forgetDraft, getKeptDraft, keepDraft } from '@/core/storage/keptDrafts';
import { personal } from '@/core/storage/personal';
import { handleDiscardEditingPress } from './discardEditing';
import { canGoBack, goBack, navigationRef, onGotoHome, replace } from './navigation';
import { hasUnsaved, noteUnsaved } from './openForms';
import { ScreenConstant } from './screenConstant';

interface OpenForm {
  /** The name of its draft. */
  name: string;
  pageKey: string;
  /** Set while something is entered. */
  settle?: () => void;
}

/** One may be open twice: a notification's chat lies above it, and it was begun again from there. */
const forms = personal(new Set<OpenForm>());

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
  const ended = [...forms].filter(form => form.name === name);
  for (const form of ended) {
    forms.delete(form);
    form.settle?.();
  }
  forgetDraft(name);
  forgetAttempt(name);
  return ended.map(({ pageKey }) => pageKey);
}

/** For what has been saved or given up: its text is gone for good, and each page that shows it closes. */
export const endForm = (name: string) => closePages(forget(name));

/** What "Back" does, in a header and on the phone: a form asks before it drops what has been entered. */
export function leavePage(): boolean {
  const front = rootStack()?.routes.at(-1)?.key;
  const form = [...forms].find(({ pageKey, settle }) => settle && pageKey === front);
  if (form) return handleDiscardEditingPress(true, () => endForm(form.name));
  if (!canGoBack()) return false;
  goBack();
  return true;
}

/** The way home closes all pages, so it asks for the forms beneath the one in front, too. */
export const leaveForHome = () =>
  void handleDiscardEditingPress(hasUnsaved(), () => {
    for (const { name } of forms) forget(name);
    onGotoHome();
  });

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
    const form: OpenForm = { name, pageKey };
    own.current = form;
    forms.add(form);
    return () => {
      forms.delete(form);
      form.settle?.();
    };
  }, [name, pageKey]);

  useEffect(() => {
    const form = own.current;
    if (!form || !forms.has(form)) return;
    form.settle?.();
    form.settle = draft && noteUnsaved(form.pageKey);
    keepDraft(form.name, draft);
  }, [name, draft]);
}
