import { FieldError } from '@/core/ui/forms/FieldError';
import type { CheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyPhoneInput, type PhoneFieldProps } from './MyPhoneInput';
import { PasswordCondition } from './PasswordCondition';
import { PasswordField } from './PasswordField';

interface PhoneNumberFieldProps extends PhoneFieldProps {
  form: CheckedForm<'phoneCode' | 'phoneNumber'>;
}

/** The number of a form, with what is wrong with it. */
export const PhoneNumberField = ({ form, ...props }: PhoneNumberFieldProps) => (
  <>
    <MyPhoneInput
      isRequired
      {...props}
      phoneCode={form.values.phoneCode}
      onPhoneCodeChanged={form.change('phoneCode')}
      {...form.field('phoneNumber')}
    />
    <FieldError text={form.errorOf('phoneNumber')} />
  </>
);

interface NewPasswordFieldsProps {
  form: CheckedForm<'password' | 'confirmPassword'>;
  label: string;
  placeholder: string;
  confirmLabel: string;
  confirmPlaceholder: string;
  isRequired?: boolean;
  onSubmit: () => void;
}

/** A new password, typed twice. */
export const NewPasswordFields = ({ form, isRequired = true, ...props }: NewPasswordFieldsProps) => (
  <>
    <PasswordField
      label={props.label}
      placeholder={props.placeholder}
      isRequired={isRequired}
      {...form.field('password')}
    />
    <PasswordCondition isInValid={Boolean(form.errorOf('password'))} />
    <PasswordField
      label={props.confirmLabel}
      placeholder={props.confirmPlaceholder}
      isRequired={isRequired}
      onSubmitEditing={props.onSubmit}
      {...form.field('confirmPassword')}
    />
    <FieldError text={form.errorOf('confirmPassword')} />
  </>
);
