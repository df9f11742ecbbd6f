/** For tests of the whole app: opens a screen or modal by its name, as code of the app would. */
import { canGoBack, getCurrentRoute, navigate, navigationRef, push } from '@/core/navigation/navigation';
import { findUnsaved } from '@/core/navigation/openForms';
import type { RouteName } from '@/core/navigation/routeParams';
import { mainTabs, ScreenConstant } from '@/core/navigation/screenConstant';
import { openModal, type ModalProps } from '@/core/ui/modals/modalRegistry';
import { closeAllModals, openModals } from '@/core/utils/feedback';

const openAnything = {
  route(name: RouteName, params: object) {
    const isOpenAlready = name === ScreenConstant.MAIN || mainTabs.includes(name);
    (isOpenAlready ? navigate : push)(name, params as never);
  },
  modal: (name: keyof ModalProps, props: object) => openModal(name, props as never),
  /** Closes all modals, and all screens but the lowest. */
  closeAll() {
    closeAllModals();
    if (canGoBack()) navigationRef.dispatch({ type: 'POP_TO_TOP' });
  },
  /** The screen in front, how many lie below it, and the modals above it. */
  open: () => ({
    route: getCurrentRoute()?.name,
    /** "Back" asks before it drops what is entered there. */
    isUnsaved: !!findUnsaved(getCurrentRoute() ?? {}),
    depth: navigationRef.getRootState()?.index,
    modals: openModals.getState().flatMap(({ name, visible }) => (visible ? name : [])),
  }),
};

export type OpenAnything = typeof openAnything;

Object.assign(globalThis, { openAnything });
