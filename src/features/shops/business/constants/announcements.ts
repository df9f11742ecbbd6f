/** Announcements are kept in two lists: those to come, and those that have gone out. */
export const AnnouncementStatus = { PENDING: 'PENDING', DONE: 'DONE' } as const;
export type AnnouncementStatus = (typeof AnnouncementStatus)[keyof typeof AnnouncementStatus];

export const MenuAction = {
  ACTION_EDIT: 'ACTION_EDIT',
  ACTION_RESEND: 'ACTION_RESEND',
  ACTION_DELETE: 'ACTION_DELETE',
} as const;
export type MenuAction = (typeof MenuAction)[keyof typeof MenuAction];

/** Which customers an announcement goes to: those who have eaten here, or those who follow the business. */
export const FilterCustomerType = { HAVE_EATEN: 'HAVE_EATEN', FOLLOWING: 'FOLLOWING' } as const;
export type FilterCustomerType = (typeof FilterCustomerType)[keyof typeof FilterCustomerType];
