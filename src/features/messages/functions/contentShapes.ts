/**
 * What the content of each type of message holds. The sender writes it, so a bubble decodes what it reads, and shows
 * what is left of it.
 */
import {
  code,
  flag,
  hasGaps,
  id,
  label,
  list,
  number,
  record,
  text,
  time,
  tryDecode,
  undecoded,
  type Decoded,
} from '@/core/network/shapes';

export const SupportData = record({}, { message: text, suggestions: list(label) });

export const AlbumData = record(
  {},
  { id, group_id: id, upload_id: id, name: label, avatar: text, total_images: number },
);

const person = { name: label, phone: code, avatar: text };
export const Contact = record({}, person);
export const Profile = record({}, { user: record({}, { id, ...person, nick_name: label, contact_name: label }) });

const Question = record({}, { title: label, type: code, options: list(record({}, { text: label })) });
export type Question = Decoded<typeof Question>;

export const Vote = record(
  {},
  { event_id: id, polls: list(Question), closed_at: time, is_expired: flag, has_voted: flag, total_voters: number },
);
export type Vote = Decoded<typeof Vote>;

/** Every vote asks something, so one without a question was deleted. A back-end may send null for an empty list. */
export const isVoteDeleted = ({ polls }: { polls?: readonly unknown[] | null }) =>
  polls === null || (polls?.length === 0 && !hasGaps(polls));

export const Location = record({}, { latitude: number, longitude: number });

export const BusinessCard = record(
  {},
  {
    id,
    user_id: id,
    avatar: text,
    company_name: label,
    company_introduction: label,
    phone_numbers: list(undecoded),
    email: label,
    store_link: label,
    addresses: list(record({}, { name: label, detail_address: label })),
  },
);

const PhoneEntry = record({ number: code });
/** A card's phone number is a record or a plain text. */
export const readPhoneNumber = (entry: unknown) => tryDecode(PhoneEntry, entry)?.number ?? tryDecode(code, entry);

export const Address = record({}, { full_name: label, phone_number: code, display_address: label });

export const BankAccount = record(
  {},
  { account_holder: label, bank_account_number: code, bank: record({}, { name: label, icon: text }) },
);

/** A post, or the change that a history line tells of. */
export const LineData = record({}, { id, content: text, message_id: number, members: list(id) });
