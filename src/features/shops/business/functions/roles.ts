import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { GroupFolderMemberRole } from '@/features/chat/constants/folders';
import { RoleType } from '../constants/roles';

type Role = RoleType | number | null | undefined;

/** Support ranks above the owner. */
export const getCorrectRole = <Given extends Role>(role: Given) =>
  role === RoleType.TOVIK_SUPPORT ? RoleType.NONE : role;

export function isGreaterOrEqualRole(role: Role, required?: Role): boolean {
  if (role === undefined || role === null) return false;
  if (required === undefined || required === null) return true;
  return getCorrectRole(role)! <= getCorrectRole(required)!;
}

const MANAGERS = new Set<Role>([RoleType.OWNER, RoleType.ADMIN, RoleType.TOVIK_SUPPORT]);
/** Whether somebody with this role may manage the business. */
export const isManager = (role: Role) => MANAGERS.has(role);
export const isOwner = (role: Role) => role === RoleType.OWNER;
export const isTovikSupport = (role: Role) => role === RoleType.TOVIK_SUPPORT;

/** Despite its name, it is about a chat or a folder of chats, whose roles are texts. */
export const isOwnerBusiness = (role?: string | null) => role === GroupFolderMemberRole.OWNER;

const NAMES = new Map<Role, TextKey>([
  [RoleType.ADMIN, 'title_member_role_admin'],
  [RoleType.OWNER, 'title_member_role_owner'],
  [RoleType.STAFF, 'title_member_role_staff'],
  [RoleType.TOVIK_SUPPORT, 'title_member_role_tovik_support'],
]);

export function getRoleName(role: Role): string {
  const name = NAMES.get(role);
  return name ? i18n.t(name) : '';
}

interface NamedRole {
  id?: string | null;
  key?: string | null;
  name?: string | null;
}

/** What tells an owner's own roles apart. Older ones have no key. */
export const getRoleKey = ({ key, id }: NamedRole) => key || id;

export const findRole = <T extends NamedRole>(roles: readonly T[] | undefined, key?: string | null) =>
  roles?.find(role => key && (role.key === key || role.id === key));
