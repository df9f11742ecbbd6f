/** What somebody may do in a business. A lower number is a higher role. */
export enum RoleType {
  NONE = 0,
  OWNER = 1,
  ADMIN = 2,
  STAFF = 3,
  ANONYMOUS = 98,
  TOVIK_SUPPORT = 99,
  CUSTOMER = 100,
  MY_MEMBER = -99999,
}

/** How the roles rank: support stands above the owner. */
export const RoleValue = {
  NONE: RoleType.NONE,
  OWNER: RoleType.OWNER,
  ADMIN: RoleType.ADMIN,
  STAFF: RoleType.STAFF,
  TOVIK_SUPPORT: RoleType.NONE,
} as const;

/** Whether a list of roles was opened to manage them or to pick one. */
export const RoleViewType = { MANAGER: 'MANAGER', SELECT: 'SELECT' } as const;
export type RoleViewType = (typeof RoleViewType)[keyof typeof RoleViewType];

/** What the roles of a list are for. */
export const RoleSource = { MEMBER: 'member', BENEFIT: 'benefit' } as const;
export type RoleSource = (typeof RoleSource)[keyof typeof RoleSource];
