import i18n from '@/core/i18n/i18n';

/** Checks one value of a form. Returns true, or the error message in the app's language. */
export type Rule<Value, Values> = (value: Value, form: Values) => true | string;

/** A rule for a text that doesn't depend on the form's other values. */
export type FieldRule = (value: string | null | undefined) => true | string;

/** The text must hold more than blanks. `message` is a translation key. */
export const yupRequired =
  (message: string): FieldRule =>
  value =>
    Boolean(value?.trim()) || i18n.t(message);

/** By the path of the value. In a path, "*" stands for every item of a list. */
export type RulesByPath<Values> = Record<string, Rule<never, Values> | undefined>;

/** The values that a path names, each with its own path: "rows.*.name" gives "rows.0.name", "rows.1.name", ... */
function valuesAt(value: unknown, [key, ...rest]: string[], path: string[] = []): [string, unknown][] {
  if (key === undefined) return [[path.join('.'), value]];
  const parent = (value ?? {}) as Record<string, unknown>;
  const keys = key === '*' ? Object.keys(parent) : [key];
  return keys.flatMap(each => valuesAt(parent[each], rest, [...path, each]));
}

/** The error messages of a form, by path. */
export function findErrors<Values>(values: Values, rules: RulesByPath<Values>) {
  const errors = new Map<string, string>();
  for (const [pattern, rule] of Object.entries(rules)) {
    for (const [path, value] of valuesAt(values, pattern.split('.'))) {
      const result = rule?.(value as never, values) ?? true;
      if (result !== true) errors.set(path, result);
    }
  }
  return errors;
}
