import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';

export enum MyModalType {
  /** A menu: a tap on an entry closes the sheet. */
  DEFAULT,
  /** One choice, then the button below. */
  RADIO,
  /** Several choices, then the button below. */
  CHECKBOX,
}

/** Callbacks get the entry object as it was passed in, including any extra fields. */
export interface SheetEntry {
  id?: number | string;
  name?: string;
  icon?: ReactNode;
  rightIcon?: ReactNode;
  leftComponent?: ReactNode;
  nameStyle?: StyleProp<TextStyle>;
}

export interface Selection<T> {
  entries: readonly T[];
  isAll: boolean;
}

export const isSelected = (entries: readonly SheetEntry[], { id }: SheetEntry) =>
  entries.some(entry => entry.id === id);

const isAllEntry = ({ id }: SheetEntry) => id === DEFAULT_ALL_ID;

export function startSelection<T extends SheetEntry>(
  list: readonly T[],
  type: MyModalType,
  selected: readonly T[] = [],
): Selection<T> {
  const isAll = selected.some(isAllEntry);
  return { entries: isAll && type === MyModalType.CHECKBOX ? list : selected, isAll };
}

/** Toggles an entry. The "all" entry is selected exactly when all the others are. */
export function toggleEntry<T extends SheetEntry>(list: readonly T[], { entries, isAll }: Selection<T>, entry: T) {
  const all: Selection<T> = { entries: list, isAll: true };
  if (isAllEntry(entry)) return isAll ? { entries: [], isAll: false } : all;
  if (isSelected(entries, entry)) {
    return { entries: entries.filter(other => other.id !== entry.id && !isAllEntry(other)), isAll: false };
  }
  const ticked = [...entries, entry];
  return ticked.length >= list.filter(other => !isAllEntry(other)).length ? all : { entries: ticked, isAll: false };
}
