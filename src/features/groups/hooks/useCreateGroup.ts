import { useState } from 'react';
import { createGroup } from '../data/createGroup';

/** `isShowPassword` is the password switch of an open chat's form. */
export function useCreateGroup() {
  const [isShowPassword, setShowPassword] = useState(false);
  return { createGroup, isShowPassword, setShowPassword };
}
