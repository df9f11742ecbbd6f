/*
 * Decodes support requests, singly or in a list, and the count of unread replies. Each type is
 * derived from its decoder, so a field is changed in one place.
 */
import { code, flag, id, label, list, listOrNone, number, record, text, time, type Decoded } from '../shapes';
import { UploadedFile } from './files';

/** A question to the operator's support staff. */
export const SupportRequest = record(
  { id },
  {
    title: label,
    content: text,
    request_type: code,
    business_id: code,
    attached_files: list(UploadedFile),
    created_at: time,
    /** Empty until the staff has replied. */
    replied_at: time,
    is_read_reply: flag,
  },
);
export type SupportRequest = Decoded<typeof SupportRequest>;

export const SupportRequestListAnswer = record({ support_requests: listOrNone(SupportRequest) });
export type SupportRequestListAnswer = Decoded<typeof SupportRequestListAnswer>;

/**
 * A bare count, separate from the list, whose entries carry their own `is_read_reply` flag.
 */
export const UnreadReplyAnswer = record({ unread_reply: number });
export type UnreadReplyAnswer = Decoded<typeof UnreadReplyAnswer>;
