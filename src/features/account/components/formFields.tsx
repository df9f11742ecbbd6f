import { FieldError } from '@/core/ui/forms/FieldError';
import type { CheckedForm } from '@/core/ui/forms/useCheckedForm';
import { HiddenUserName } from '@/core/ui/inputs/HiddenUserName';
import { PasswordField } from '@/core/ui/inputs/PasswordField';
import { getCorrectPhone, isValidPhone } from '@/core/utils/phone';
import { Platform } from '@/core/utils/platformInfo';
import { readTypedNumber, splitWholeNumber } from '../functions/phoneField';
import { MyPhoneInput, type PhoneFieldProps } from './MyPhoneInput';
import { PasswordCondition } from './PasswordCondition';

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

/**
 * The number as the user name of a `CredentialsForm`. The visible field lacks the calling code, so what it shows would
 * not sign in where the form starts with another country. Once the number is complete, a hidden field holds all of it
 * for the password manager to save.
 */
export function UserNameField({ form, ...props }: PhoneNumberFieldProps) {
  const { phoneCode, phoneNumber } = form.values;
  const canHide = !Platform.isNative && isValidPhone(phoneCode, phoneNumber);
  const fillIn = (userName: string) => {
    const number = readTypedNumber(userName);
    const whole = splitWholeNumber(number);
    if (whole) form.change('phoneCode')(whole.phoneCode);
    form.change('phoneNumber')(whole?.phone ?? number);
  };
  return (
    <>
      {canHide && <HiddenUserName value={getCorrectPhone(phoneCode, phoneNumber)} onChange={fillIn} />}
      <PhoneNumberField form={form} autoComplete={canHide ? undefined : 'username'} {...props} />
    </>
  );
}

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
      autoComplete="new-password"
      label={props.label}
      placeholder={props.placeholder}
      isRequired={isRequired}
      {...form.field('password')}
    />
    <PasswordCondition isInValid={Boolean(form.errorOf('password'))} />
    <PasswordField
      autoComplete="new-password"
      label={props.confirmLabel}
      placeholder={props.confirmPlaceholder}
      isRequired={isRequired}
      onSubmitEditing={props.onSubmit}
      {...form.field('confirmPassword')}
    />
    <FieldError text={form.errorOf('confirmPassword')} />
  </>
);
