import { randomUUID } from 'node:crypto';
import type { MessageContent } from '@/core/network/answers/messages';
import { addGroup, addMember, addMessage } from '../features/chats';
import { BOT_SUPPORT_ID, type MessageRow } from '../features/messageRecords';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

const idOf = (key: string) => personByKey(key).id;

const photo = (url: string) => ({
  id: randomUUID(),
  url,
  origin_name: url,
  file_type: 'photo',
  size: 24_000,
  ratio: 133,
});
const pdf = (origin_name: string) => ({
  id: randomUUID(),
  url: 'fixtures.pdf',
  origin_name,
  file_type: 'file',
  size: 1000,
});

const stallGuide = {
  url: 'https://example.com/stallholders',
  title: 'A guide for stallholders',
  description: 'Opening times, pitches and what to bring.',
  image: 'market.svg',
};

/** Writes a chat's past, a few minutes to each message. */
function writerOf(backend: Backend, groupId: string, start: number) {
  let at = start;
  const say = (by: string, type: string, content: MessageContent, more: Partial<MessageRow> = {}) => {
    at += 3 * MINUTE;
    const row = addMessage(backend, { groupId, authorId: by === BOT_SUPPORT_ID ? by : idOf(by), type, content });
    backend.db.update('messages', { created_at: at, delivered_at: at, changed_at: at, ...more }, 'id = ?', row.id);
    return row;
  };
  return {
    say,
    text: (by: string, message: string, more?: Partial<MessageRow>) => say(by, 'TEXT', { message }, more),
    line: (by: string, action: string, people: string[] = [], data = {}) =>
      say(by, 'HISTORY', { action, data: { members: people.map(idOf), ...data } }),
    react(row: MessageRow, reaction: string, ...people: string[]) {
      for (const key of people) backend.db.put('reactions', { message: row.id, person_id: idOf(key), reaction, at });
    },
  };
}

type Writer = ReturnType<typeof writerOf>;

function gather({ line, text }: Writer) {
  line('emma', 'GROUP_CREATED');
  line('emma', 'GROUP_ADDED_MEMBERS', ['daniel', 'minji', 'jack', 'omar']);
  line('sofia', 'GROUP_MEMBERS_PENDING', ['sofia']);
  line('sofia', 'GROUP_JOIN_MEMBER', ['sofia']);
  line('emma', 'GROUP_REJECTED_MEMBERS', ['kenji']);
  text('omar', 'I’m away that weekend, sorry. Sell lots!');
  line('omar', 'GROUP_MEMBER_LEFT', ['omar']);
  line('emma', 'GROUP_REMOVED_MEMBERS', ['jack']);
  line('emma', 'GROUP_REOPENED');
}

/** Returns the message that stays pinned. */
function plan({ say, text, line, react }: Writer): MessageRow {
  const meeting = text('emma', 'We have a stall! Pitch 14, and we set up at 7:30.', { is_edited: 1 });
  react(meeting, '👍', 'daniel', 'sofia');
  react(meeting, '❤', 'minji');
  line('emma', 'GROUP_EDIT_MESSAGE', [], { message_id: meeting.message_id });
  line('daniel', 'GROUP_UNPIN_MESSAGE');
  line('emma', 'GROUP_PIN_MESSAGE');
  const thanks = { message: '@Emma Clarke well done. I’ll bake the night before.', quoteId: meeting.message_id };
  say('daniel', 'TEXT', thanks, { mentions: asJson([idOf('emma')]) });
  say('minji', 'TEXT', {
    message: '원두는 제가 택배로 보낼게요.',
    source_language: 'ko',
    translation_message: { en: 'I’ll send the coffee beans by post.' },
    translation_member: { en: ['emma', 'daniel', 'sofia'].map(idOf) },
  });
  say('sofia', 'TEXT', { message: `The rules are here: ${stallGuide.url}`, webContent: stallGuide });
  text('daniel', 'Wrong chat!', { is_recalled: 1 });
  line('daniel', 'GROUP_RECALL_MESSAGE');
  text('sofia', 'Anybody want to buy my old bike?', { is_hide: 1 });
  return meeting;
}

/** Returns the note, which is bookmarked. */
function share({ say, react }: Writer, album: object): MessageRow {
  const samples = say('daniel', 'MEDIA', { files: ['cake.svg', 'soup.svg', 'latte.svg', 'market.svg'].map(photo) });
  react(samples, '😊', 'emma');
  say('sofia', 'MEDIA', { files: [{ ...photo('goal.mp4'), file_type: 'video', ratio: 178, duration: 3000 }] });
  say('emma', 'DOCUMENT', { files: [pdf('Stall permit.pdf')] });
  const packing = say('sofia', 'EXTEND_MESSAGE', {
    title: 'What to pack',
    message: `Two tables, the striped awning, change for the till and paper bags. More: ${stallGuide.url}`,
    files: [photo('market.svg'), pdf('Price list.pdf')],
    webContent: stallGuide,
  });
  say('emma', 'ALBUM', { data: album });
  say('daniel', 'CONTACT_MESSAGE', { contact: { name: 'Market office', phone: '+61491570110' } });
  const { id, name, phone } = personByKey('jack');
  say('emma', 'PROFILE_MESSAGE', { contact: { user: { id, name, phone, avatar: 'jack.svg' } } });
  say('sofia', 'LOCATION_MESSAGE', { location: { latitude: -37.7702, longitude: 144.9611 } });
  say('minji', 'BUSINESS_CARD', {
    data: {
      id: 'card-onda',
      user_id: idOf('minji'),
      avatar: 'group-onda.svg',
      company_name: '카페 온다',
      company_introduction: 'Coffee roasted in Yeonnam-dong',
      phone_numbers: [{ number: '+821000000101' }],
      email: 'hello@example.com',
      store_link: 'https://example.com/onda',
      addresses: [{ name: 'Mapo-gu, Seoul', detail_address: '1F' }],
    },
  });
  const address = '12 Wattle Street, Brunswick VIC 3056';
  say('emma', 'ADDRESS', {
    data: { full_name: 'Emma Clarke', phone_number: '+61491570006', display_address: address },
  });
  const bank = { name: 'Merri Creek Mutual', icon: 'bank.svg' };
  say('daniel', 'BANK_ACCOUNT', {
    data: { account_holder: 'Daniel Okafor', bank_account_number: '000-123 4567 8901', bank },
  });
  return packing;
}

function addAlbum({ db }: Backend, groupId: string, at: number) {
  const album = { id: randomUUID(), group_id: groupId, name: 'Last year’s stall' };
  const images = ['market.svg', 'garden.svg', 'cake.svg'].map(photo);
  db.put('albums', { ...album, owner_id: idOf('emma'), created_at: at });
  for (const image of images) {
    const { id, url } = image;
    db.put('album_images', {
      id,
      url,
      album_id: album.id,
      owner_id: idOf('emma'),
      file: asJson(image),
      created_at: at,
    });
  }
  return { ...album, avatar: 'market.svg', images: images.slice(0, 1), total_images: images.length };
}

/** A chat that has a message of every type and every history line. Posts and votes are on the other chats' boards. */
function plantMarket(backend: Backend) {
  const start = Date.now() - 12 * DAY;
  const groupId = addGroup(backend, {
    group_type: 'NORMAL',
    name: 'Saturday Market',
    avatar: 'market.svg',
    created_at: start,
  });
  for (const key of ['emma', 'daniel', 'minji', 'sofia']) {
    addMember(backend, groupId, idOf(key), { role: key === 'emma' ? 'OWNER' : 'MEMBER' });
  }
  const writer = writerOf(backend, groupId, start);
  gather(writer);
  const pinned = plan(writer);
  const packing = share(writer, addAlbum(backend, groupId, start));
  writer.line('sofia', 'EVENT_UPDATED');
  const last = writer.text('emma', 'See you all at the stall 🥖');
  backend.db.update('groups', { pinned_message_id: pinned.message_id }, 'id = ?', groupId);
  const updated_at = Date.now() - DAY;
  for (const { id: message } of [pinned, packing]) {
    backend.db.put('bookmarks', { id: randomUUID(), person_id: idOf('emma'), message, updated_at });
  }
  const read = { latest_seen: last.message_id, latest_received: last.message_id };
  backend.db.update('members', read, 'group_id = ?', groupId);
}

/** Run it before the chats' talks, which follow the bot's greeting. */
export function plantEveryMessage(backend: Backend, groups: Map<string, string>): void {
  plantMarket(backend);
  writerOf(backend, groups.get('support-emma')!, Date.now() - 6 * DAY).say(BOT_SUPPORT_ID, 'BOT_SUPPORT', {
    data: { message: 'Welcome! What can we do for you?', suggestions: ['When are you open?', 'Do you deliver?'] },
  });
}
