import { Fragment, useState, type ComponentProps, type ReactNode } from 'react';
import { useUid } from '@/core/storage/useUid';
import { useAuth } from '@/core/store/useAuth';
import { inOneLanguage } from '../inOneLanguage';

/** Changes when somebody leaves, not when a guest signs in: they go on where they are. */
function useLeavings(): number {
  const uid = useUid();
  const person = useAuth() ? uid : undefined;
  const [last, setLast] = useState({ person, leavings: 0 });
  if (last.person === person) return last.leavings;
  const next = { person, leavings: last.leavings + (last.person ? 1 : 0) };
  setLast(next);
  return next.leavings;
}

const ForOnePerson = ({ children }: { children: ReactNode }) => <Fragment key={useLeavings()}>{children}</Fragment>;

/**
 * The tabs stay mounted when somebody signs out. This layout remounts them then, so that the next person finds nothing
 * of what was typed and open there.
 */
export const forOnePerson = ({ children }: ComponentProps<typeof inOneLanguage>) =>
  inOneLanguage({ children: <ForOnePerson>{children}</ForOnePerson> });
