import type { ReactNode } from 'react';

interface CredentialsFormProps {
  /** Called when a password manager submits what it has filled in. */
  onSubmit?: () => void;
  children: ReactNode;
}

/** Groups the fields that a password manager fills and saves together. On Android their `autoComplete` is enough. */
export const CredentialsForm = ({ children }: CredentialsFormProps) => children;
