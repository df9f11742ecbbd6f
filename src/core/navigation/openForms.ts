import { personal } from '@/core/storage/personal';

export interface OpenForm {
  /** The name of its draft. */
  name: string;
  pageKey: string;
  /** Whether something is entered. */
  isChanged: boolean;
}

/** One may be open twice: a notification's chat lies above it, and it was begun again from there. */
export const openForms = personal(new Set<OpenForm>());

export const findUnsaved = ({ key }: { key?: string }) =>
  [...openForms].find(({ pageKey, isChanged }) => isChanged && pageKey === key);
