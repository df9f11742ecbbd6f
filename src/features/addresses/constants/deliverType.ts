import type { TextKey } from '@/core/i18n/tables';

/** What the courier does with a parcel, in the order in which it is offered. */
export const DeliverType = {
  DELIVER: 'DELIVER',
  PICK_UP: 'PICK_UP',
  SECURITY_ROOM: 'SECURITY_ROOM',
  MAIL_BOX: 'MAIL_BOX',
  OTHER: 'OTHER',
} as const;
export type DeliverType = keyof typeof DeliverType;

export const DeliverTypeKeys: Record<DeliverType, TextKey> = {
  DELIVER: 'title_shipping_note_deliver',
  PICK_UP: 'title_shipping_note_pick_up',
  SECURITY_ROOM: 'title_shipping_note_security',
  MAIL_BOX: 'title_shipping_note_mailbox',
  OTHER: 'title_shipping_note_other',
};
