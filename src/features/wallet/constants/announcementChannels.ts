/** The ways to send announcements to customers, in the order of a selection. */
export const AnnouncementChannelType = { TOVIK: 'TOVIK', KAKAO_TALK: 'KAKAO', ZALO: 'ZALO' } as const;
export type AnnouncementChannelType = (typeof AnnouncementChannelType)[keyof typeof AnnouncementChannelType];

/** What a list of channels is for. */
export const ChannelSource = {
  ANNOUNCEMENT: 'ANNOUNCEMENT',
  CALL_QUEUE_CUSTOMER: 'CALL_QUEUE_CUSTOMER',
  CALL_KIOSK_GROUP_ORDER: 'CALL_KIOSK_GROUP_ORDER',
  CALL_KIOSK_KITCHEN: 'CALL_KIOSK_KITCHEN',
} as const;
export type ChannelSource = keyof typeof ChannelSource;

export const AnnouncementStatus = { PENDING: 'PENDING', DONE: 'DONE' } as const;
export const FilterCustomerType = { HAVE_EATEN: 'HAVE_EATEN', FOLLOWING: 'FOLLOWING' } as const;
