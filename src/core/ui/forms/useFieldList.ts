import { useFieldArray, type Control, type FieldArrayPath, type FieldValues } from 'react-hook-form';

/**
 * A list of records in a form, whose rows can be added, removed and moved. Touched marks follow their rows. The list's
 * own error shows once one of its fields has been left; don't call `leave` for the list itself.
 *
 *     const greetings = useFieldList(form, 'greetings');
 *     greetings.keys.map((key, i) => <TextInputView key={key} {...form.field(`greetings.${i}.text`)} />)
 */
export function useFieldList<Values extends FieldValues, Name extends FieldArrayPath<Values>>(
  { internals: { control, readValues } }: { internals: { control: Control<Values>; readValues: () => void } },
  name: Name,
) {
  const { fields, append, remove, move } = useFieldArray({ control, name, keyName: 'rowKey' });

  // The library reports the new values one render after the new keys. In that render a row would have no value, or
  // another row's.
  const withValues =
    <Args extends unknown[]>(operation: (...args: Args) => void) =>
    (...args: Args) => {
      operation(...args);
      readValues();
    };

  return {
    keys: fields.map(({ rowKey }) => rowKey),
    append: withValues(append),
    remove: withValues(remove),
    move: withValues(move),
  };
}
