import { useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { get, useForm, useFormState } from 'react-hook-form';
import type { DefaultValues, FieldPath, FieldPathValue, FieldValues } from 'react-hook-form';
import { getKeptDraft, useKeptDraft } from '@/core/storage/useKeptDraft';
import { findErrors, type Rule, type RulesByPath } from '@/core/utils/formRules';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { isDeepEqual, isPlainRecord } from '@/core/utils/values';

type Starred<Path extends string> = Path extends `${infer Head}.${infer Rest}`
  ? `${Starred<Head>}.${Starred<Rest>}`
  : Path extends `${number}`
    ? '*'
    : Path;

/** A rule for each path that needs one: "name", "address.city", "greetings" or "greetings.*.text". */
export type Rules<Values extends FieldValues> = {
  [Path in FieldPath<Values> as Starred<Path>]?: Rule<FieldPathValue<Values, Path>, Values>;
};

/** A stored record may lack fields of the form, and have others. */
type Stored<Values> = { [Field in keyof Values]?: Values[Field] | null };

/** What a component needs of a form that has these text fields. */
export interface CheckedForm<Field extends string> {
  values: Record<Field, string>;
  change: (name: Field) => (value: string) => void;
  field: (name: Field) => { value: string; onTextChanged: (value: string) => void; onBlur: () => void };
  errorOf: (name: Field) => string | undefined;
}

const fill = <Values extends FieldValues>(empty: Values, record?: Stored<Values> | null) =>
  Object.fromEntries(Object.entries(empty).map(([field, value]) => [field, record?.[field] ?? value])) as Values;

const changesOf = <Values extends FieldValues>(saved: Values, values: Values) =>
  Object.fromEntries(
    Object.entries(values).filter(([field, value]) => !isDeepEqual(saved[field], value)),
  ) as Partial<Values>;

/** A deep copy, because the library changes its values in place. Parts that are equal in `before` are reused. */
function snapshot<T>(value: T, before: unknown): T {
  if (isDeepEqual(value, before)) return before as T;
  const part = (key: string | number) => (before as Record<string, unknown> | undefined)?.[key];
  if (Array.isArray(value)) return value.map((item, i) => snapshot(item, part(i))) as T;
  if (!isPlainRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, snapshot(item, part(key))])) as T;
}

interface KeptForm<Values> {
  saved: Values;
  changes: Partial<Values>;
}

/** What was typed into the form when its page went away. It counts only for a record that hasn't changed since. */
function keptChanges<Values extends FieldValues>(keptAs: string | undefined, saved: Values) {
  const kept = keptAs ? getKeptDraft<KeptForm<Values>>(keptAs) : undefined;
  return JSON.stringify(kept?.saved) === JSON.stringify(saved) ? kept?.changes : undefined;
}

/**
 * The state of a form. `empty` names its fields. A field's error shows once the field has been left or the form has
 * been submitted. What was typed stays, however the submit ends.
 *
 * `record` fills the form once, at mount or when it first arrives: a later version must not overwrite what is being
 * typed. For lists of fields see `useFieldList`.
 *
 * With a name, `keptAs`, what was typed outlives a reload of the browser's page. The values have to be JSON then, and no
 * secrets.
 */
export function useCheckedForm<Values extends FieldValues>(
  empty: Values,
  rules: NoInfer<Rules<Values>>,
  record?: NoInfer<Stored<Values>> | null,
  keptAs?: string,
) {
  // The library changes `touchedFields` in place, so the React Compiler would keep an outdated `errorOf`.
  'use no memo';
  type Path = FieldPath<Values>;
  const [saved, setSaved] = useState(() => fill(empty, record));
  const [start] = useState(() => ({ ...saved, ...keptChanges(keptAs, saved) }));
  const form = useForm<Values>({ defaultValues: start as DefaultValues<Values> });
  const { control } = form;
  const [values, setValues] = useState(start);
  const { touchedFields, isSubmitted, isSubmitting } = useFormState({ control });
  const isFilled = useRef(Boolean(record));
  const isBusy = useRef(false);

  const readValues = useCallback(() => setValues(shown => snapshot(form.getValues(), shown)), [form]);
  useLayoutEffect(() => {
    const unsubscribe = form.subscribe({ formState: { values: true }, callback: readValues });
    // A value may have changed while nothing was subscribed: in a child's layout effect, or on a hidden screen.
    // oxlint-disable-next-line react/set-state-in-effect
    readValues();
    return unsubscribe;
  }, [form, readValues]);

  useWatchedEffect(() => {
    if (!record || isFilled.current) return;
    isFilled.current = true;
    const filled = fill(empty, record);
    setSaved(filled);
    const typed = { ...keptChanges(keptAs, filled), ...changesOf(saved, form.getValues()) };
    form.reset({ ...filled, ...typed }, { keepTouched: true, keepIsSubmitted: true });
  }, [record]);

  // Worked out on every change of any value, so that a rule which reads another field is never out of date.
  const errorsOf = (checked: Values) => findErrors(checked, rules as RulesByPath<Values>);
  const errors = errorsOf(values);
  const changes = useMemo(() => changesOf(saved, values), [saved, values]);
  const isChanged = Object.keys(changes).length > 0;
  const kept = useMemo(
    () => (isChanged ? ({ saved, changes } satisfies KeptForm<Values>) : undefined),
    [isChanged, saved, changes],
  );
  useKeptDraft(keptAs, kept);

  const change =
    <Name extends Path>(name: Name) =>
    (value: FieldPathValue<Values, Name>) =>
      form.setValue(name, value);
  const leave = (name: Path) => () => form.setValue(name, form.getValues(name), { shouldTouch: true });

  return {
    /** For `useFieldList`. */
    internals: { control, readValues },
    values,
    /** The top-level fields that differ from the saved ones. */
    changes,
    isChanged,
    isSubmitting,
    /** Makes the change handler of a field. */
    change,
    /** Makes the handler that marks a field as touched. */
    leave,
    /** The props that bind a text input to a field. */
    field: <Name extends Path>(name: Name) => ({
      value: get(values, name) as FieldPathValue<Values, Name>,
      onTextChanged: change(name),
      onBlur: leave(name),
    }),
    errorOf: (name: Path) => (isSubmitted || get(touchedFields, name) ? errors.get(name) : undefined),

    /** Calls `send` if every rule is met, else `onInvalid`. Does nothing while an earlier `send` is still running. */
    async submit(send: (values: Values) => unknown, onInvalid?: () => void) {
      if (isBusy.current) return;
      isBusy.current = true;
      const run = form.handleSubmit(checked => (errorsOf(checked).size === 0 ? send(checked) : void onInvalid?.()));
      await run().finally(() => (isBusy.current = false));
    },

    /** For a form that stays open after saving: `changes` is counted from these values on. */
    markSaved: (sent: Values) => setSaved(sent),

    /** Starts over from a record, or empty. What was typed and the touched marks are dropped. */
    reset(next?: Stored<Values> | null) {
      const filled = fill(empty, next);
      isFilled.current = true;
      setSaved(filled);
      form.reset(filled);
    },
  };
}
