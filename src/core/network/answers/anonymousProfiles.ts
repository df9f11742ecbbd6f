import { code, flag, id, label, listOrNone, record, text, undecoded, type Decoded } from '../shapes';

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
    /** The chat by which the profile is reported. */
    group_id: code,
  },
);
export type AnonymousProfile = Decoded<typeof AnonymousProfile>;

export const AnonymousProfileListAnswer = record({ profile_anonymous_list: listOrNone(AnonymousProfile) });
export type AnonymousProfileListAnswer = Decoded<typeof AnonymousProfileListAnswer>;

export const AnonymousProfileAnswer = record({ profile_anonymous: AnonymousProfile });
export type AnonymousProfileAnswer = Decoded<typeof AnonymousProfileAnswer>;

/**
 * Empty for a person who isn't anonymous. The profile is decoded in a second step: dropped as unreadable, it would look
 * the same, and the person behind it would be shown.
 */
export const AnonymousProfileDetailAnswer = record({ profile_anonymous: undecoded });
export type AnonymousProfileDetailAnswer = Decoded<typeof AnonymousProfileDetailAnswer>;
