import { createContext, use, type ReactNode, type SyntheticEvent } from 'react';

interface CredentialsFormProps {
  onSubmit?: () => void;
  children: ReactNode;
}

const IsInForm = createContext(false);

/** Password managers in browsers rely on `<form>` elements. This one doesn't affect layout and is never nested. */
export function CredentialsForm({ onSubmit, children }: CredentialsFormProps) {
  if (use(IsInForm)) return children;
  const submit = (event: SyntheticEvent) => {
    event.preventDefault();
    onSubmit?.();
  };
  return (
    <form noValidate style={{ display: 'contents' }} onSubmit={submit}>
      <IsInForm value>{children}</IsInForm>
      <button type="submit" hidden />
    </form>
  );
}
