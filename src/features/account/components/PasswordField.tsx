import { TextInputView, type TextInputViewProps } from '@/core/ui/inputs/TextInputView';

/** A field for the account's password, hidden until the person wants to see it. */
export const PasswordField = (props: TextInputViewProps) => (
  <TextInputView isRequired passwordVisibility autoCapitalize="none" maxLength={160} {...props} />
);
