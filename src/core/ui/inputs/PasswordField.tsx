import { CredentialsForm } from './CredentialsForm';
import { TextInputView, type TextInputViewProps } from './TextInputView';

/**
 * A password input with a visibility toggle. Outside a `CredentialsForm` it gets its own, or a password manager would
 * take any preceding field for the user name.
 */
export const PasswordField = (props: TextInputViewProps) => (
  <CredentialsForm>
    <TextInputView
      autoComplete="current-password"
      isRequired
      passwordVisibility
      autoCapitalize="none"
      maxLength={160}
      {...props}
    />
  </CredentialsForm>
);
