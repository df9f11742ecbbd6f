import { code, flag, id, label, list, listOrNone, number, orElse, record, text, time, type Decoded } from '../shapes';
import { UploadedFile } from './files';
import { reactionFields } from './posts';
import { UserRecord } from './profiles';

export const PollOption = record(
  /** In a date poll, `text` is an ISO 8601 time. */
  { id, text: orElse(text, '') },
  { image: UploadedFile, vote_count: number, has_voted: flag, voters: list(UserRecord) },
);
export type PollOption = Decoded<typeof PollOption>;

export const PollSettings = record(
  {},
  { allow_multiple_choices: flag, is_anonymous: flag, allow_others_to_add_choices: flag },
);
export type PollSettings = Decoded<typeof PollSettings>;

export const Poll = record(
  { id, title: orElse(label, ''), options: listOrNone(PollOption) },
  /** `type` is a `PollType`. */
  { type: code, settings: PollSettings },
);
export type Poll = Decoded<typeof Poll>;

/** One to three polls with a common end. Its `id` is the `event_id` of poll requests and the `id` of post requests. */
export const Vote = record(
  { id, polls: listOrNone(Poll) },
  {
    ...reactionFields,
    creator: UserRecord,
    created_at: time,
    close_time: time,
    /** A `PollStatus`. Only this says whether the vote has ended, never the device's clock. */
    poll_status: code,
    is_pinned: flag,
    total_voters: number,
  },
);
export type Vote = Decoded<typeof Vote>;

export const VoteListAnswer = record({ events: listOrNone(Vote) });
export type VoteListAnswer = Decoded<typeof VoteListAnswer>;

export const VoteAnswer = record({ event: Vote });
export type VoteAnswer = Decoded<typeof VoteAnswer>;

export const VoterInfo = record({ user: UserRecord }, { role: code });
export type VoterInfo = Decoded<typeof VoterInfo>;

const votedOption = { text: orElse(text, ''), voters_info: listOrNone(VoterInfo) };

export const PollOverview = record({
  title: orElse(label, ''),
  options: listOrNone(record(votedOption, { total_voters: number })),
});
export type PollOverview = Decoded<typeof PollOverview>;

export const MembersOverviewAnswer = record({ polls: listOrNone(PollOverview) });
export type MembersOverviewAnswer = Decoded<typeof MembersOverviewAnswer>;

/** One entry for each option of each poll. */
export const MembersVotedAnswer = record({
  polls: listOrNone(record({ title: orElse(label, ''), option: record(votedOption) })),
});
export type MembersVotedAnswer = Decoded<typeof MembersVotedAnswer>;

export const MembersUnvotedAnswer = record({ members: listOrNone(VoterInfo) });
export type MembersUnvotedAnswer = Decoded<typeof MembersUnvotedAnswer>;
