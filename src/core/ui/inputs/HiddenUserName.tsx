import type { FC } from 'react';

interface HiddenUserNameProps {
  value: string | undefined;
  /** Called when a password manager fills in another account. */
  onChange?: (userName: string) => void;
}

/** Tells a password manager whose password a `CredentialsForm` is about. Android's autofill reads no hidden fields. */
export const HiddenUserName: FC<HiddenUserNameProps> = () => null;
