/*
 * Keeps votes as board entries whose body holds the polls as JSON, with the ballots in a table of
 * their own. Writing calls check that the vote is open, store the change, rewrite the vote's chat
 * message where its content has changed, and answer with a record built afresh from the database.
 * Reading calls count and name voters through one shared function, which hides the names in
 * anonymous polls. A job that runs each second closes the votes whose time has passed and renews
 * their messages.
 */
import { randomUUID } from 'node:crypto';
import type { UploadedFile } from '@/core/network/answers/files';
import type {
  MembersOverviewAnswer,
  MembersUnvotedAnswer,
  MembersVotedAnswer,
  Vote,
  VoteAnswer,
  VoteListAnswer,
  VoterInfo,
} from '@/core/network/answers/votes';
import { forMembers, type Backend, type Call, type Routes } from '../kernel/calls';
import { readTime, serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { asJson, fromJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { asBody, flag, ids, isRecord, optionalText, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import {
  addEntry,
  changeEntry,
  entriesOf,
  isPinned,
  isUnbegunChat,
  requireEntry,
  requireWriter,
  rewriteMessage,
  setPinned,
  usersOf,
  type EntryRow,
  type Signed,
} from './board';
import { reactionsOf } from './boardReactions';
import { activeMembers, requireChat } from './chats';
import { fileOf } from './posts';

interface StoredOption {
  id: string;
  text: string;
  image?: UploadedFile;
}

interface StoredPoll {
  id: string;
  title: string;
  type: string;
  options: StoredOption[];
  settings: Record<'allow_multiple_choices' | 'is_anonymous' | 'allow_others_to_add_choices', boolean>;
}

/** One member's choice in all polls of a vote. */
interface Ballot extends Signed {
  /**
   * Option ids of all the polls in one flat list. This works because no two polls of a vote share
   * an option id.
   */
  options: string[];
}

const MOST_POLLS = 3;
const MOST_OPTIONS = 200;
const LONGEST_OPTION = 10_000;

const pollsOf = (vote: EntryRow) => fromJson<StoredPoll[]>(vote.body, []);
/**
 * The closing moment itself already counts as ended, and so does a vote without a `close_time`.
 */
const hasEnded = (vote: EntryRow) => (vote.close_time ?? 0) <= Date.now();

/**
 * The table holds one row for each person and vote, so the length of this list is the number of
 * voters, not of choices.
 */
const ballotsOf = (db: Database, voteId: string): Ballot[] =>
  db
    .all<Signed & { options: string }>('SELECT * FROM ballots WHERE entry_id = ? ORDER BY rowid', voteId)
    .map(({ person_id, profile_id, options }) => ({ person_id, profile_id, options: fromJson<string[]>(options, []) }));

/** The only way from an option to its voters: devices show whoever they are sent. */
function tally(ballots: Ballot[], poll: StoredPoll, option: StoredOption) {
  const cast = ballots.filter(({ options }) => options.includes(option.id));
  // An anonymous poll still gives its true count: three ballots for an option return a count of 3
  // and no names.
  return { count: cast.length, named: poll.settings.is_anonymous ? [] : cast };
}

function voteRecord(call: Call, vote: EntryRow): Complete<Vote> {
  const ballots = ballotsOf(call.db, vote.id);
  const userOf = usersOf(call, [vote, ...ballots]);
  // Found by person and not through `tally`, so callers see their own choice even in an anonymous
  // poll.
  const mine = ballots.find(({ person_id }) => person_id === call.me)?.options ?? [];
  const optionRecord = (poll: StoredPoll, option: StoredOption) => {
    const { count, named } = tally(ballots, poll, option);
    return { ...option, vote_count: count, has_voted: mine.includes(option.id), voters: named.map(userOf) };
  };
  const pollRecord = (poll: StoredPoll) => ({ ...poll, options: poll.options.map(each => optionRecord(poll, each)) });
  // `total_voters` counts people, while the options count choices. If one member picks A and B and
  // another picks B, the options show 1 and 2, and the total is 2.
  return {
    id: vote.id,
    creator: userOf(vote),
    created_at: serverTime(vote.created_at),
    close_time: serverTime(vote.close_time ?? 0),
    poll_status: hasEnded(vote) ? 'CLOSED' : 'OPEN',
    is_pinned: isPinned(call.db, vote),
    total_voters: ballots.length,
    polls: pollsOf(vote).map(pollRecord),
    ...reactionsOf(call, [vote])(vote),
  };
}

/** `messageRecords` sets `has_voted` for each reader. */
const messageOf = (db: Database, vote: Pick<EntryRow, 'id' | 'body' | 'close_time'>) => ({
  event_id: vote.id,
  polls: fromJson<StoredPoll[]>(vote.body, []),
  closed_at: serverTime(vote.close_time ?? 0),
  is_expired: (vote.close_time ?? 0) <= Date.now(),
  has_voted: false,
  total_voters: ballotsOf(db, vote.id).length,
});

/**
 * The message carries its own copy of the polls, the voter count and the expiry, so it goes stale
 * unless this runs after each change to them. Ballots must be stored first, because `messageOf`
 * counts them in the database.
 */
const renewMessage = (backend: Backend, vote: EntryRow) => rewriteMessage(backend, vote, messageOf(backend.db, vote));

// --- Writing ---

/** An id is kept only if the vote had it before. */
const keptId = (id: unknown, known: Set<unknown>) => (known.delete(id) ? String(id) : randomUUID());

/**
 * Without `known`, as when options are added later, the option always gets a new id, whatever the
 * request says.
 */
function optionOf(option: Body, type: string, known = new Set<unknown>()): StoredOption {
  const written = option.text;
  if (typeof written !== 'string' || !written || written.length > LONGEST_OPTION) throw badRequest();
  // A date option must be readable as a time here, since `readable` later turns the same text into
  // a day.
  if (type === 'DATE' && readTime(written) === null) throw badRequest();
  const image = isRecord(option.image) ? fileOf(option.image) : undefined;
  return { id: keptId(option.id, known), text: written, image };
}

/**
 * Takes ids out of `known` as it uses them, so the polls of one request must share the same set.
 * If a request repeats an earlier id, the first use keeps it and the second gets a new one.
 */
function pollOf(poll: Body, known: Set<unknown>): StoredPoll {
  const type = optionalText(poll.type) ?? 'CONTENT';
  const options = records(poll.options, MOST_OPTIONS).map(option => optionOf(option, type, known));
  if (options.length < 2) throw badRequest();
  const given = asBody(poll.settings);
  const settings = {
    allow_multiple_choices: flag(given.allow_multiple_choices),
    is_anonymous: flag(given.is_anonymous),
    allow_others_to_add_choices: flag(given.allow_others_to_add_choices),
  };
  return { id: keptId(poll.id, known), title: text(poll.title), type, options, settings };
}

/**
 * Gives the two columns that a new vote and an edited one have in common. An edit passes the
 * earlier polls as `before`, so their ids can survive; a new vote passes none, so all its ids are
 * fresh.
 */
function writtenIn(body: Body, before: StoredPoll[] = []) {
  const known = new Set(before.flatMap(({ id, options }) => [id, ...options.map(option => option.id)]));
  const polls = records(body.polls, MOST_POLLS).map(poll => pollOf(poll, known));
  const close_time = readTime(body.close_time);
  if (polls.length === 0 || close_time === null) throw badRequest();
  return { body: asJson(polls), close_time };
}

/**
 * The id is settled before anything is stored, because the entry and the message that points to it
 * are handed over together.
 */
export function createVote(body: Body, call: Call, id: string = randomUUID()): VoteAnswer {
  const { group, signed } = requireWriter(call, text(body.group_id));
  const given = { id, group_id: group.id, kind: 'VOTE', ...signed, ...writtenIn(body) } as const;
  const vote = addEntry(call, given, messageOf(call.db, given));
  // Pinning comes before the record is built, as `voteRecord` reads the pin from the database.
  if (flag(body.is_pinned)) setPinned(call, vote, true);
  return { event: voteRecord(call, vote) };
}

function requireOpenVote(call: Call, id: unknown) {
  const vote = requireEntry(call, id, 'VOTE');
  const { signed } = requireWriter(call, vote.group_id);
  // Goes by the clock and not by `is_closed`, so a late ballot is refused even if the job hasn't
  // closed the vote yet.
  if (hasEnded(vote)) throw badRequest('vote_closed');
  return { vote, signed };
}

/** Not only the creator may pin. Only the creator edits, and only until somebody has voted. */
function update(body: Body, call: Call): VoteAnswer {
  let { vote } = requireOpenVote(call, body.event_id);
  if (body.polls !== undefined) {
    if (vote.person_id !== call.me) throw forbidden('of_another');
    // Ballots refer to options by id, so an edit that drops an option would leave choices that
    // point to nothing.
    if (ballotsOf(call.db, vote.id).length > 0) throw badRequest('vote_begun');
    vote = changeEntry(call, vote, writtenIn(body, pollsOf(vote)));
    renewMessage(call, vote);
  }
  // Stands outside the block above, so a request with only `is_pinned` works for other writers and
  // after voting has begun. Without the field, the pin stays as it is.
  if (body.is_pinned !== undefined) setPinned(call, vote, flag(body.is_pinned));
  return { event: voteRecord(call, vote) };
}

/** Replaces the caller's earlier choice. */
function cast(body: Body, call: Call): VoteAnswer {
  const { vote, signed } = requireOpenVote(call, body.event_id);
  const selections = records(body.polls, MOST_POLLS);
  // Goes through the stored polls, not the sent ones: an empty choice in one of them refuses the
  // whole ballot, and selections for unknown polls are ignored.
  const options = pollsOf(vote).flatMap(poll => {
    const chosen = ids(selections.find(({ poll_id }) => poll_id === poll.id)?.option_ids);
    const most = poll.settings.allow_multiple_choices ? poll.options.length : 1;
    // Checked against this poll alone, since the ids are flattened afterwards and no longer tell
    // which poll they were sent for.
    const areKnown = chosen.every(id => poll.options.some(option => option.id === id));
    if (chosen.length === 0 || chosen.length > most || !areKnown) throw badRequest();
    return chosen;
  });
  // A changed choice keeps its first profile: moving from one name to another would connect the two.
  const signature = ballotsOf(call.db, vote.id).find(({ person_id }) => person_id === call.me) ?? signed;
  // `options` has to follow the spread: a signature taken from an earlier ballot still carries the
  // old choice, which would otherwise win.
  call.db.put('ballots', { entry_id: vote.id, ...signature, options: asJson(options) }, 'entry_id, person_id');
  renewMessage(call, vote);
  return { event: voteRecord(call, vote) };
}

function addOptions(body: Body, call: Call) {
  const { vote } = requireOpenVote(call, body.event_id);
  const [polls, pollId] = [pollsOf(vote), text(body.poll_id)];
  // `poll` is a part of `polls`, so the options pushed to it below are stored when `polls` is
  // written back.
  const poll = polls.find(({ id }) => id === pollId);
  if (!poll) throw notFound();
  if (!poll.settings.allow_others_to_add_choices) throw forbidden();
  for (const option of records(body.options).map(each => optionOf(each, poll.type))) {
    // Texts already present are skipped, also those added a moment ago. If the poll has "Tea" and
    // the request brings "Tea", "Milk" and "Milk", only one "Milk" is added.
    if (!poll.options.some(other => other.text === option.text)) poll.options.push(option);
  }
  // Counts what remains after skipping repeats, and comes before the change is stored. Exactly 200
  // options still pass.
  if (poll.options.length > MOST_OPTIONS) throw badRequest('too_long');
  const changed = changeEntry(call, vote, { body: asJson(polls) });
  renewMessage(call, changed);
  return { votes: voteRecord(call, changed).polls };
}

// --- Who has voted ---

function activityOf(body: Body, call: Call) {
  const vote = requireEntry(call, body.event_id, 'VOTE');
  const [ballots, members] = [ballotsOf(call.db, vote.id), activeMembers(call.db, vote.group_id)];
  // Both lists are needed: a voter may have left the chat, and a member may not have voted.
  const userOf = usersOf(call, [...ballots, ...members]);
  const infoOf = (voter: Signed): VoterInfo => ({
    user: userOf(voter),
    // A role would give away who voted under a profile that they no longer use.
    role:
      members.find(({ person_id, profile_id }) => person_id === voter.person_id && profile_id === voter.profile_id)
        ?.role ?? 'MEMBER',
  });
  return { polls: pollsOf(vote), ballots, members, infoOf };
}

/** Devices show these texts as they come, so a date is sent as its day alone. */
const readable = (poll: StoredPoll, { text }: StoredOption) =>
  poll.type === 'DATE' ? serverTime(readTime(text) ?? 0).slice(0, 10) : text;

/**
 * Names come only through `tally`, so an anonymous poll has empty `voters_info`. The
 * `members-vote` route flattens this result and therefore hides them as well.
 */
function overview(body: Body, call: Call): MembersOverviewAnswer {
  const { polls, ballots, infoOf } = activityOf(body, call);
  return {
    polls: polls.map(poll => ({
      title: poll.title,
      options: poll.options.map(option => {
        const { count, named } = tally(ballots, poll, option);
        return { text: readable(poll, option), total_voters: count, voters_info: named.map(infoOf) };
      }),
    })),
  };
}

function notVoted(body: Body, call: Call): MembersUnvotedAnswer {
  const { polls, ballots, members, infoOf } = activityOf(body, call);
  // Naming those who haven't voted would name those who have.
  if (polls.every(({ settings }) => settings.is_anonymous)) return { members: [] };
  // One ballot covers all polls of a vote, so having one means having answered each of them.
  // Comparing people and not profiles keeps out members who voted under another profile.
  const voters = new Set(ballots.map(({ person_id }) => person_id));
  return { members: members.filter(({ person_id }) => !voters.has(person_id)).map(infoOf) };
}

export const voteRoutes: Routes = {
  'poll/list': forMembers((body, call): VoteListAnswer => {
    const groupId = text(body.group_id);
    if (!isUnbegunChat(call, groupId)) requireChat(call, groupId);
    return { events: entriesOf(call.db, groupId, 'VOTE').map(vote => voteRecord(call, vote)) };
  }),
  'poll/detail': forMembers((body, call): VoteAnswer => ({
    event: voteRecord(call, requireEntry(call, body.event_id, 'VOTE')),
  })),
  'poll/create': forMembers(createVote),
  'poll/update': forMembers(update),
  'poll/vote': forMembers(cast),
  'poll/option/add': forMembers(addOptions),
  'poll/activity/members-overview': forMembers(overview),
  'poll/activity/members-vote': forMembers((body, call): MembersVotedAnswer => ({
    polls: overview(body, call).polls.flatMap(({ title, options }) => options.map(option => ({ title, option }))),
  })),
  'poll/activity/members-not-vote': forMembers(notVoted),
};

/** Tells the chats of the votes whose time is over. */
export function closeDueVotes(backend: Backend): void {
  // `is_closed` lets each vote through until its closing is stored, so its message isn't renewed
  // again every second.
  const due = backend.db.all<EntryRow>(
    `SELECT * FROM board_entries WHERE kind = 'VOTE' AND is_closed = 0 AND is_deleted = 0 AND close_time <= ?`,
    Date.now(),
  );
  // Each vote has its own write. If one fails, the loop ends, and the votes still marked as open
  // are found again in the next round.
  for (const vote of due) backend.write(() => renewMessage(backend, changeEntry(backend, vote, { is_closed: 1 })));
}

const plain: PlainRules = {
  calls: {
    'poll/list': { answer: emptyListsAsNull },
    'poll/create': arbitraryAnswer,
    'poll/update': arbitraryAnswer,
    'poll/vote': arbitraryAnswer,
  },
};

const tables = `
CREATE TABLE IF NOT EXISTS ballots (
  entry_id TEXT NOT NULL REFERENCES board_entries (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL,
  profile_id TEXT,
  options TEXT NOT NULL,
  PRIMARY KEY (entry_id, person_id)
);
CREATE INDEX IF NOT EXISTS votes_open ON board_entries (close_time) WHERE kind = 'VOTE' AND is_closed = 0;
`;

/**
 * `every` is in milliseconds. The message may show the end of a vote slightly late, but ballots
 * are refused from the closing moment on.
 */
export const votesFeature: Feature = {
  tables,
  routes: { chat: voteRoutes },
  plain,
  jobs: [{ every: 1000, run: closeDueVotes }],
};
