import { AccType } from '@/features/account/constants/accountTypes';
import type { NamedUser } from './userDisplayName';

type User = NamedUser | null | undefined;

/** An account that is there. */
export const isNormalUser = (user: User) => !!user?.id && !!user.name;

/** A deleted account, or somebody without one of their own. */
export const isNotNormal = (user: User) => !isNormalUser(user) || user?.acc_type !== AccType.normal;
