import { code, flag, id, label, listOrNone, record, text, type Decoded } from '../shapes';

/** A name and a picture under which a person takes part in open chats. */
export const AnonymousProfile = record(
  { id },
  {
    /** The account that owns the profile. */
    uid: code,
    name: label,
    avatar: text,
    /** True for the person's own, public profile. */
    is_default: flag,
  },
);
export type AnonymousProfile = Decoded<typeof AnonymousProfile>;

export const AnonymousProfileListAnswer = record({ profile_anonymous_list: listOrNone(AnonymousProfile) });
export type AnonymousProfileListAnswer = Decoded<typeof AnonymousProfileListAnswer>;

export const AnonymousProfileAnswer = record({ profile_anonymous: AnonymousProfile });
export type AnonymousProfileAnswer = Decoded<typeof AnonymousProfileAnswer>;
