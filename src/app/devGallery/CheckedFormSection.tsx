/*
 * Shows a form whose rules cover a single field and a list that can grow and shrink. One form
 * object from useCheckedForm supplies values, errors and submission, and Greetings receives that
 * same object to add and remove rows in it.
 */
import { View } from 'react-native';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { useFieldList } from '@/core/ui/forms/useFieldList';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { yupRequired } from '@/core/utils/formRules';
import { Example, tell } from './Example';

/**
 * Gives the starting values and also the type of the form. The list starts with one empty row.
 */
const empty = { name: '', greetings: [{ text: '' }] };
/**
 * The star stands for any index, so one rule covers greetings.0.text, greetings.1.text and so on.
 */
const rules = { name: yupRequired('Enter a name'), 'greetings.*.text': yupRequired('Enter a greeting') };

type Form = ReturnType<typeof useCheckedForm<typeof empty>>;

function Greetings({ form }: { form: Form }) {
  // Rows are keyed by these keys, not by index, so removing one from the middle leaves the others
  // mounted while their paths move up.
  const greetings = useFieldList(form, 'greetings');
  return (
    <>
      {greetings.keys.map((key, i) => (
        <View key={key}>
          <TextInputView label={`Greeting ${i + 1}`} {...form.field(`greetings.${i}.text`)} />
          <FieldError text={form.errorOf(`greetings.${i}.text`)} />
          <MyPrimaryTextButton title={`Remove greeting ${i + 1}`} onPress={() => greetings.remove(i)} />
        </View>
      ))}
      <MyPrimaryTextButton title="Add a greeting" onPress={() => greetings.append({ text: '' })} />
    </>
  );
}

/** A form with rules and a list of fields. */
export function CheckedFormSection() {
  const form = useCheckedForm(empty, rules, { keptAs: 'shop in the workshop' });
  return (
    <Example name="A form with a list of fields">
      <TextInputView label="Shop" isRequired {...form.field('name')} />
      <FieldError text={form.errorOf('name')} />
      <Greetings form={form} />
      <MyPrimaryTextButton title="Save the shop" onPress={() => form.submit(values => tell(values))} />
    </Example>
  );
}
