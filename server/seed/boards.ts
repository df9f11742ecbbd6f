import type { PostRecord } from '@/core/network/answers/posts';
import { findEntry } from '../features/board';
import { addCategory } from '../features/postCategories';
import { createPost, postRoutes } from '../features/posts';
import { closeDueVotes, createVote, voteRoutes } from '../features/votes';
import type { Backend, Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Body } from '../kernel/reading';
import { personByKey } from './people';

const HOUR = 60 * 60 * 1000;
const DAY = 24 * HOUR;

interface DemoEntry {
  id: string;
  group: string;
  by: string;
  daysAgo: number;
  /** It stands in the chat's pinned bar. */
  isPinned?: boolean;
  liked?: string[];
  /** Who says what. A text that begins with ">" answers the comment before. */
  comments?: [string, string][];
}

interface DemoPost extends DemoEntry {
  title: string;
  category?: string;
  /** A text and its picture. */
  blocks: [string, string?][];
  file?: string;
}

interface DemoVote extends DemoEntry {
  endsInDays: number;
  polls: { title: string; options: (string | number)[]; settings?: Body }[];
  /** By person: for each poll, the places of the chosen options. */
  ballots: Record<string, number[][]>;
}

const demoPosts: DemoPost[] = [
  {
    id: 'post-welcome',
    group: 'rovers',
    by: 'emma',
    daysAgo: 26,
    title: 'Welcome to the Rovers',
    blocks: [['Training is on Wednesdays at seven, games are on Sunday mornings. Bring shin pads and a dark shirt.']],
    liked: ['daniel', 'sofia', 'omar', 'kenji', 'jack'],
    comments: [['omar', 'And oranges. Somebody always has to bring oranges.']],
  },
  {
    id: 'post-coburg',
    group: 'rovers',
    by: 'daniel',
    daysAgo: 24,
    category: 'Match reports',
    title: 'Rovers 3, Coburg 2: won in the last minute',
    blocks: [
      ['Two down at half-time, on a pitch that was more lake than lawn.', 'pitch.svg'],
      ['Then Sofia scored twice, and Kenji’s corner went straight in. He says he meant it.', 'sunset.svg'],
    ],
    liked: ['emma', 'sofia', 'kenji'],
    comments: [
      ['kenji', 'I did mean it.'],
      ['sofia', '>You apologised to the goalkeeper.'],
      ['emma', 'Best second half we have ever played.'],
    ],
  },
  {
    id: 'post-fixtures',
    group: 'rovers',
    by: 'sofia',
    daysAgo: 22,
    category: 'Fixtures',
    title: 'The season’s fixtures are out',
    blocks: [['Eleven games, six of them at home. Please tell Emma early which Sundays you are away.']],
    file: 'fixtures.pdf',
    liked: ['emma'],
  },
  {
    id: 'post-falls',
    group: 'hikers',
    by: 'kenji',
    daysAgo: 25,
    isPinned: true,
    category: 'Routes',
    title: 'Sherbrooke Falls loop',
    blocks: [['Seven kilometres, mostly shade. We saw two lyrebirds before the first bridge.', 'trail.svg']],
    liked: ['emma', 'omar'],
    comments: [['sofia', 'Is it all right for a pram?']],
  },
];

/** An option that is a number is the day so many days from now. */
const demoVotes: DemoVote[] = [
  {
    id: 'vote-player',
    group: 'rovers',
    by: 'omar',
    daysAgo: 21,
    endsInDays: -14,
    polls: [{ title: 'Player of the month', options: ['Sofia', 'Kenji', 'Jack'], settings: { is_anonymous: true } }],
    ballots: { emma: [[0]], daniel: [[0]], sofia: [[1]], jack: [[0]] },
  },
  {
    id: 'vote-dinner',
    group: 'rovers',
    by: 'emma',
    daysAgo: 20,
    endsInDays: 6,
    polls: [
      {
        title: 'Where shall we have the team dinner?',
        options: ['The dumpling house', 'Pizza at the clubhouse'],
        settings: { allow_others_to_add_choices: true },
      },
      { title: 'Which evenings suit you?', options: [12, 13, 19], settings: { allow_multiple_choices: true } },
    ],
    ballots: { daniel: [[0], [0, 2]], sofia: [[0], [2]], kenji: [[1], [1, 2]] },
    liked: ['sofia'],
    comments: [['daniel', 'Dumplings, and I will hear no arguments.']],
  },
  {
    id: 'vote-cake',
    group: 'party',
    by: 'sofia',
    daysAgo: 19,
    isPinned: true,
    endsInDays: 4,
    polls: [{ title: 'Which cake?', options: ['Lemon', 'Chocolate', 'Carrot', 'Pavlova'] }],
    ballots: { kenji: [[3]], omar: [[1]] },
  },
];

const fileRecord = (name: string, more: Body) => ({ id: name, url: name, origin_name: name, size: 24_000, ...more });
const dayOption = (days: number) => `${serverTime(Date.now() + days * DAY).slice(0, 10)}T11:00:00.000Z`;

/** Goes the way that a device goes, so that each entry has its message in the chat. Run it before the chats' talks. */
export function plantBoards(backend: Backend, groups: Map<string, string>): void {
  const routes = { ...postRoutes, ...voteRoutes };
  const caller = { caller: undefined, path: '', language: 'en', timeZone: 0, appVersion: 1, token: '' };
  const as = (by: string): Call => ({ ...backend, ...caller, me: personByKey(by).id });
  const ask = <Answer>(by: string, path: string, body: Body) => routes[path]!.handle(body, as(by)) as Answer;

  /** Adds the likes and comments, and moves it all into the past. */
  function finish({ id, daysAgo, isPinned, liked = [], comments = [] }: DemoEntry) {
    const at = Date.now() - daysAgo * DAY;
    for (const by of liked) ask(by, 'event/like', { id });
    let above: string | undefined;
    for (const [by, said] of comments) {
      const request = { id, content: { content: said.replace(/^>/, '') }, quote_id: said.startsWith('>') ? above : '' };
      above = ask<PostRecord>(by, 'event/create-comment', request).comments?.at(-1)?.id;
    }
    const { group_id, message_id } = findEntry(backend.db, id)!;
    if (isPinned) backend.db.update('groups', { pinned_message_id: message_id }, 'id = ?', group_id);
    const times = { created_at: at, delivered_at: at, changed_at: at };
    backend.db.update('messages', times, 'group_id = ? AND message_id = ?', group_id, message_id);
    backend.db.update('board_entries', { created_at: at, updated_at: at }, 'id = ?', id);
    backend.db.update('board_comments', { updated_at: at + HOUR }, 'entry_id = ?', id);
  }

  for (const post of demoPosts) {
    const group_id = groups.get(post.group)!;
    const request = {
      group_id,
      title: post.title,
      category_id: post.category && addCategory(backend.db, group_id, post.category).id,
      content_list: post.blocks.map(([content, picture]) => ({
        content,
        image: picture && fileRecord(picture, { file_type: 'image/svg+xml', ratio: 133 }),
      })),
      attachment_files: post.file ? [fileRecord(post.file, { file_type: 'application/pdf' })] : [],
    };
    const { id } = createPost(request, as(post.by), post.id);
    for (const by of post.liked ?? []) ask(by, 'event/seen', { id });
    finish(post);
  }

  for (const vote of demoVotes) {
    const request = {
      group_id: groups.get(vote.group),
      close_time: Date.now() + Math.abs(vote.endsInDays) * DAY,
      polls: vote.polls.map(({ title, options, settings }) => ({
        title,
        settings,
        type: typeof options[0] === 'number' ? 'DATE' : 'CONTENT',
        options: options.map(option => ({ text: typeof option === 'number' ? dayOption(option) : option })),
      })),
    };
    const { event } = createVote(request, as(vote.by), vote.id);
    for (const [by, choices] of Object.entries(vote.ballots)) {
      const polls = event.polls.map(({ id, options }, i) => ({
        poll_id: id,
        option_ids: choices[i]?.map(place => options[place]?.id),
      }));
      ask(by, 'poll/vote', { event_id: event.id, polls });
    }
    if (vote.endsInDays < 0) {
      backend.db.update('board_entries', { close_time: Date.now() + vote.endsInDays * DAY }, 'id = ?', event.id);
      closeDueVotes(backend);
    }
    finish(vote);
  }
}
