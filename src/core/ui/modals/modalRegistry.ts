/** Modals are opened by name, so that no caller imports their components. */
import type { ComponentType } from 'react';
import { hideModals, pushModal } from '@/core/utils/feedback';
import type { AlertOptions } from './alertOptions';
import { ModalName } from './modalNames';
import type { MyActionSheetProps } from './MyActionSheet';
import type { SheetEntry } from './sheetSelection';

/**
 * What a modal takes when it is opened. A feature adds the props of its own:
 * `declare module '@/core/ui/modals/modalRegistry' { interface ModalProps { ReportModal: ReportModalProps } }`
 */
export interface ModalProps {
  MyAlert: AlertOptions;
  /** Its props depend on the type of the entries: `openActionSheet` checks them. */
  MyActionSheet: object;
}

/** The components by registered name. Features register theirs when the app starts. */
export const modalList: { [Name in ModalName]?: ComponentType<never> } = {};

export const registerModals = (components: typeof modalList) => void Object.assign(modalList, components);

/** Only modals with declared props can be opened. The list of features has them all, or doesn't compile. */
export const openModal = <Name extends keyof ModalProps>(name: Name, props: ModalProps[Name]) => pushModal(name, props);

/** The sheet for choosing from a list, with entries that keep their own type. */
export const openActionSheet = <T extends SheetEntry>(props: MyActionSheetProps<T>) =>
  openModal(ModalName.MY_ACTION_SHEET, props);

export const closeModal = (name: ModalName) => hideModals(modal => modal.name === name);
