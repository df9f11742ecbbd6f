import { useRef, useState } from 'react';
import { getDif } from '../objects';

/** The form's own fields only, each with a value: a record may hold more, and less. */
const fill = <T extends object>(empty: T, record: Partial<{ [K in keyof T]: T[K] | null }>): T =>
  Object.fromEntries(Object.entries(empty).map(([field, value]) => [field, record[field as keyof T] ?? value])) as T;

/** A field that was emptied counts too, which `getDif` tells only in one direction. */
const isChangedField = (before: unknown, after: unknown) =>
  getDif(before, after) !== undefined || getDif(after, before) !== undefined;

/**
 * What people type into a form. It is filled from `record` once, when the form opens or, while the record is still on
 * its way, when it arrives: later changes of the record would overwrite what is being typed. `empty` names the fields.
 */
export function useFormValues<T extends object>(empty: T, record?: Partial<{ [K in keyof T]: T[K] | null }> | null) {
  const [form, setForm] = useState({ start: empty, typed: {} as Partial<T>, isFilled: false });
  const [isSaving, setIsSaving] = useState(false);
  const isBusy = useRef(false);
  if (record && !form.isFilled) setForm({ ...form, start: fill(empty, record), isFilled: true });

  const values: T = { ...form.start, ...form.typed };
  const changes = Object.fromEntries(
    Object.entries(values).filter(([field, value]) => isChangedField(form.start[field as keyof T], value)),
  ) as Partial<T>;

  const setValues = (typed: Partial<T>) =>
    setForm(previous => ({ ...previous, typed: { ...previous.typed, ...typed } }));

  const setBusy = (busy: boolean) => {
    isBusy.current = busy;
    setIsSaving(busy);
  };

  /** A failure is the caller's to tell; what was typed stays. A second press while saving does nothing. */
  async function save(submit: (values: T, changes: Partial<T>) => Promise<unknown>) {
    if (isBusy.current) return;
    setBusy(true);
    const attempt = async () => submit(values, changes);
    await attempt().finally(() => setBusy(false));
    setForm(previous => ({ ...previous, start: values, isFilled: true }));
  }

  return {
    values,
    setValue: <K extends keyof T>(field: K, value: T[K]) => setValues({ [field]: value } as unknown as Partial<T>),
    setValues,
    /** The fields that differ from the saved record: only these need to be sent. */
    changes,
    isChanged: Object.keys(changes).length > 0,
    save,
    isSaving,
  };
}
