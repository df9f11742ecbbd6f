import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { get, useForm, useFormState } from 'react-hook-form';
import type { DefaultValues, FieldPath, FieldPathValue, FieldValues } from 'react-hook-form';
import { endForm, useFormPage } from '@/core/navigation/formPages';
import { followRecord, type Sending } from '@/core/network/followRecord';
import { announcer } from '@/core/platform/announcer';
import { getKeptDraft, takeFormerDraft } from '@/core/storage/keptDrafts';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { findErrors, type Rule, type RulesByPath } from '@/core/utils/formRules';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { mergeChanges, type Together } from '@/core/utils/mergeChanges';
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

/** Something that is still to be made. */
interface NewThing<Values> {
  /** What the form starts with in place of its empty fields, such as a shared text. It may come later. */
  start?: Stored<Values> | null;
  /**
   * What the form is about: the name of its draft. Two forms with the same name are the same one, so what is begun from
   * a shared text needs a name of its own.
   */
  keptAs: string;
  /** The name that earlier versions gave it, whatever it starts with. So it can't be the name of any form now. */
  formerly?: string;
  fetchNewest?: undefined;
}

/** A sign-in, a password or a code, or a dialog: left without a question, and never kept on the disk. */
interface PassingThing<Values> {
  isPassing: true;
  start?: Stored<Values> | null;
  keptAs?: undefined;
  fetchNewest?: undefined;
}

/** Something stored that is being edited. */
interface StoredThing<Values> {
  /** Undefined while it is being read. */
  record: Stored<Values> | null | undefined;
  /**
   * Asks the server for the record as it is now. It is called before every save, and has to reject if that fails. If the
   * record is gone it resolves to undefined: the save is sent all the same, and the server says what is wrong.
   */
  fetchNewest: () => Promise<Stored<Values> | null | undefined>;
  /** How the server returns what is sent, if it writes something in another form, such as a phone number. */
  asStored?: (values: Values) => Values;
  /** Fields that only make sense together, such as a phone number and its country. */
  together?: Together<Values>;
  keptAs: string;
}

type FormSubject<Values> = NewThing<Values> | PassingThing<Values> | StoredThing<Values>;

/** What a component needs of a form that has these text fields. */
export interface CheckedForm<Field extends string> {
  values: Record<Field, string>;
  change: (name: Field) => (value: string) => void;
  field: (name: Field) => {
    value: string;
    onTextChanged: (value: string) => void;
    onBlur: () => void;
    error: string | undefined;
  };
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
  sending?: Sending<Values>;
}

/** After a restart, a new chat's password has to be typed again. */
const withoutPasswords = <Values extends object>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([field]) => !/^(re)?password$/i.test(field))) as Values;

const getKept = <Values extends FieldValues>(name: string | undefined) =>
  name ? getKeptDraft<KeptForm<Values>>(name) : undefined;

/** What was typed into the form when it was last open. */
function keptChanges<Values extends FieldValues>(subject: FormSubject<Values>, saved: Values) {
  if (!subject.fetchNewest && subject.keptAs && subject.formerly) {
    const isOfThisForm = (draft: KeptForm<Values>) => JSON.stringify(draft.saved) === JSON.stringify(saved);
    takeFormerDraft(subject.keptAs, subject.formerly, isOfThisForm);
  }
  const kept = getKept<Values>(subject.keptAs);
  if (!kept || !subject.fetchNewest) return kept?.changes;
  return followRecord(kept.saved, { ...kept.saved, ...kept.changes }, saved, kept.sending);
}

/**
 * The state of a form. `empty` names its fields, and is a constant. A field's error shows once the field has been left or
 * the form has been submitted. What was typed stays, however the submit ends.
 *
 * A form that edits something stored gets its `record`, and `fetchNewest`. The record fills the form once, at mount or
 * when it first arrives: a later version must not overwrite what is being typed. Before a save, `submit` fetches the
 * newest one and applies what the person has changed to it, so that nothing is undone that others have changed meanwhile.
 * For lists of fields see `useFieldList`.
 *
 * What is entered is dropped only if the person agrees, whichever way they leave, and it outlives the end of the app
 * (`useFormPage`). So the values have to be JSON.
 */
export function useCheckedForm<Values extends FieldValues>(
  empty: Values,
  rules: NoInfer<Rules<Values>>,
  subject: NoInfer<FormSubject<Values>>,
) {
  // The library changes `touchedFields` in place, so the React Compiler would keep an outdated `errorOf`.
  'use no memo';
  type Path = FieldPath<Values>;
  const record = subject.fetchNewest ? subject.record : subject.start;
  const isAwaited = Boolean(subject.fetchNewest) && !record;
  const [saved, setSaved] = useState(() => fill(empty, record));
  const latestSaved = useShadowValue(saved);
  const [start] = useState(() => (isAwaited ? saved : { ...saved, ...keptChanges(subject, saved) }));
  const form = useForm<Values>({ defaultValues: start as DefaultValues<Values> });
  const { control } = form;
  const [values, setValues] = useState(start);
  const { touchedFields, isSubmitted, isSubmitting } = useFormState({ control });
  const isFilled = useRef(Boolean(record));
  const isBusy = useRef(false);
  const [sending, setSending] = useState(() => (isAwaited ? undefined : getKept<Values>(subject.keptAs)?.sending));

  const readValues = useCallback(() => setValues(shown => snapshot(form.getValues(), shown)), [form]);
  useLayoutEffect(() => {
    const unsubscribe = form.subscribe({ formState: { values: true }, callback: readValues });
    // A value may have changed while nothing was subscribed: in a child's layout effect, or on a hidden screen.
    // oxlint-disable-next-line react/set-state-in-effect
    readValues();
    return unsubscribe;
  }, [form, readValues]);

  const fillOnce = useEffectEvent((loaded: NonNullable<typeof record>) => {
    if (isFilled.current) return;
    isFilled.current = true;
    const filled = fill(empty, loaded);
    setSaved(filled);
    setSending(getKept<Values>(subject.keptAs)?.sending);
    const known = { ...filled, ...keptChanges(subject, filled) };
    const typed = mergeChanges(saved, snapshot(form.getValues(), values), known);
    form.reset(typed, { keepTouched: true, keepIsSubmitted: true });
  });
  useEffect(() => {
    if (record) fillOnce(record);
  }, [record]);

  // Worked out on every change of any value, so that a rule which reads another field is never out of date.
  const errorsOf = (checked: Values) => findErrors(checked, rules as RulesByPath<Values>);
  const errors = errorsOf(values);
  const changes = useMemo(() => changesOf(saved, values), [saved, values]);
  const isChanged = Object.keys(changes).length > 0;
  const kept = useMemo(
    () => (isChanged ? ({ saved, changes: withoutPasswords(changes), sending } satisfies KeptForm<Values>) : undefined),
    [isChanged, saved, changes, sending],
  );
  useFormPage(isAwaited ? undefined : subject.keptAs, kept);

  const change =
    <Name extends Path>(name: Name) =>
    (value: FieldPathValue<Values, Name>) =>
      form.setValue(name, value);
  const leave = (name: Path) => () => form.setValue(name, form.getValues(name), { shouldTouch: true });
  const errorOf = (name: Path) => (isSubmitted || get(touchedFields, name) ? errors.get(name) : undefined);

  /** Takes over a newer version of the record, but for what the person has changed. Returns the form's values. */
  const follow = (newest: Stored<Values>): Values => {
    const fresh = fill(empty, newest);
    const mine = snapshot(form.getValues(), values);
    const together = subject.fetchNewest && subject.together;
    const merged = followRecord(latestSaved.current, mine, fresh, sending, together);
    for (const name of Object.keys(changesOf(mine, merged))) change(name as Path)(merged[name]);
    setSaved(fresh);
    return merged;
  };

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
      error: errorOf(name),
    }),
    errorOf,

    /**
     * Calls `send` if every rule is met, else `onInvalid`. Once `send` resolves to true, all is saved: the form's page
     * closes, wherever it lies by then. Does nothing while an earlier `send` is still running, and nothing but tell it if
     * the newest record can't be fetched.
     */
    async submit(send: (values: Values) => unknown, onInvalid?: () => void) {
      if (isBusy.current) return;
      isBusy.current = true;
      const sendValid = async (checked: Values) => {
        const found = errorsOf(checked);
        if (found.size > 0) {
          // Screen readers say an error when it appears, and nothing when it stays.
          for (const [name, error] of found) if (errorOf(name as Path) === error) announcer.say(error);
          return onInvalid?.();
        }
        if (subject.fetchNewest) setSending({ before: latestSaved.current, sent: checked, asStored: subject.asStored });
        if ((await send(checked)) === true && subject.keptAs) endForm(subject.keptAs);
      };
      const run = form.handleSubmit(async checked => {
        const { fetchNewest } = subject;
        if (!fetchNewest || errorsOf(checked).size > 0) return sendValid(checked);
        let merged = checked;
        const take = (newest: Stored<Values> | null | undefined) => newest && (merged = follow(newest));
        if (await underOverlay(fetchNewest, take)) await sendValid(merged);
      });
      await run().finally(() => (isBusy.current = false));
    },

    follow,

    /** For what the form enters by itself. It replaces nothing that the person has entered, and is no change. */
    prefill(fields: Partial<Values>) {
      for (const [name, value] of Object.entries(fields))
        if (isDeepEqual(form.getValues(name as Path), latestSaved.current[name])) change(name as Path)(value);
      setSaved(known => ({ ...known, ...fields }));
    },
  };
}
