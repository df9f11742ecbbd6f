import { useState } from 'react';

type Rule<Values> = (value: string, form: Values) => true | string;

/** What the inputs of a form with these fields need of it. */
export interface CheckedForm<Field extends string> {
  values: Record<Field, string>;
  change: (field: Field) => (value: string) => void;
  field: (name: Field) => { value: string; onTextChanged: (value: string) => void; onBlur: () => void };
  errorOf: (field: Field) => string | undefined;
}

/**
 * A form of texts with a rule for each field. What is wrong with a field is told once the person has left it or has tried
 * to send the form. What was typed stays, however the sending ends.
 */
export function useCheckedForm<Values extends { [Field in keyof Values]: string }>(
  start: Values,
  rules: { [Field in keyof Values]?: Rule<Values> },
) {
  const [values, setValues] = useState(start);
  const [left, setLeft] = useState<readonly (keyof Values)[]>([]);

  const fields = Object.keys(rules) as (keyof Values)[];
  const wrongWith = (field: keyof Values) => {
    const verdict = rules[field]?.(values[field], values) ?? true;
    return verdict === true ? undefined : verdict;
  };

  const change = (field: keyof Values) => (value: string) => setValues(typed => ({ ...typed, [field]: value }));
  const leave = (field: keyof Values) => () => setLeft(known => [...known, field]);

  return {
    values,
    /** Makes the handler of a field's changes. */
    change,
    /** Makes the handler for leaving a field. */
    leave,
    /** What binds an input to a field. */
    field: (name: keyof Values) => ({ value: values[name], onTextChanged: change(name), onBlur: leave(name) }),
    errorOf: (field: keyof Values) => (left.includes(field) ? wrongWith(field) : undefined),
    /** Sends the form if every rule is met. */
    submit(send: (values: Values) => unknown) {
      setLeft(fields);
      if (fields.every(field => !wrongWith(field))) send(values);
    },
  };
}
