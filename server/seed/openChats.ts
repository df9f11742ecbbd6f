import { randomUUID } from 'node:crypto';
import { md5 } from '@/core/utils/digests';
import { addGroup, addMember, addMessage } from '../features/chats';
import { sha256 } from '../kernel/accounts';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const DAY = 24 * 60 * 60 * 1000;

/** Opens the demo rooms that have a password. */
export const demoRoomPassword = 'sourdough';

interface DemoRoom {
  name: string;
  description: string;
  topic: string;
  country: string;
  avatar: string;
  /** The first one owns it, and has written the greeting. */
  members: string[];
  greeting: string;
  /** The name under which the owner takes part, if not their own. */
  alias?: string;
  limit?: number;
  hasPassword?: boolean;
  needsRealNames?: boolean;
  at?: [latitude: number, longitude: number, place: string];
}

const rooms: DemoRoom[] = [
  {
    name: 'Northside Gardeners',
    description: 'Seeds, cuttings and advice on possums.',
    topic: 'REGION',
    country: 'AU',
    avatar: 'garden.svg',
    members: ['ruth', 'emma', 'jack', 'daniel', 'sofia'],
    greeting: 'Tomato seedlings to give away on Saturday.',
    needsRealNames: true,
    at: [-37.75, 144.99, 'Thornbury, Melbourne'],
  },
  {
    name: 'Film Night',
    description: 'One film a week, argued about for six days.',
    topic: 'HOBBY',
    country: 'AU',
    avatar: 'film.svg',
    members: ['omar', 'emma', 'kenji'],
    greeting: 'Next up: something with subtitles.',
  },
  {
    name: 'Home Bakers',
    description: 'Starters, ovens and honest photos of flat loaves. Ask a member for the password.',
    topic: 'HOBBY',
    country: 'AU',
    avatar: 'cake.svg',
    members: ['daniel', 'ruth', 'minji'],
    greeting: 'Feed it twice a day and be patient.',
    hasPassword: true,
  },
  {
    name: 'Bike Lanes Now',
    description: 'What the council has planned, and what we think of it.',
    topic: 'POLITICS',
    country: 'AU',
    avatar: 'bike.svg',
    members: ['jack', 'omar', 'sofia'],
    greeting: 'The hearing is on the first Tuesday of the month.',
    alias: 'Spoke Person',
    at: [-37.81, 144.96, 'Melbourne Town Hall'],
  },
  {
    name: 'Table for Two',
    description: 'A very small dinner club.',
    topic: 'LOVE',
    country: 'AU',
    avatar: 'sunset.svg',
    members: ['sofia', 'omar'],
    greeting: 'Friday at seven?',
    limit: 2,
  },
  {
    name: '망원동 사장님 모임',
    description: '동네 가게끼리 정보를 나눠요.',
    topic: 'BUSINESS',
    country: 'KR',
    avatar: 'market.svg',
    members: ['minji', 'seojun', 'sunja'],
    greeting: '이번 주 토요일에 플리마켓이 열려요.',
    needsRealNames: true,
    at: [37.556, 126.906, '서울 마포구 망원동'],
  },
  {
    name: '라떼 아트 연습방',
    description: '하트부터 백조까지, 매일 한 잔.',
    topic: 'EDUCATION',
    country: 'KR',
    avatar: 'latte.svg',
    members: ['seojun', 'minji'],
    greeting: '우유는 60도까지만 데워 주세요.',
    alias: '원두요정',
  },
  {
    name: 'Đà Nẵng cuối tuần',
    description: 'Đi đâu, ăn gì, tắm biển lúc nào.',
    topic: 'REGION',
    country: 'VN',
    avatar: 'beach.svg',
    members: ['linh', 'tuan', 'mai'],
    greeting: 'Sáng mai 5 giờ ra biển Mỹ Khê nhé!',
    at: [16.06, 108.246, 'Biển Mỹ Khê, Đà Nẵng'],
  },
  {
    name: 'Bếp nhà mình',
    description: 'Món ngon mỗi ngày, ai cũng nấu được.',
    topic: 'OTHER',
    country: 'VN',
    avatar: 'soup.svg',
    members: ['mai', 'tuan'],
    greeting: 'Hôm nay nấu canh chua cá lóc.',
  },
  {
    name: '英語でおしゃべり',
    description: '間違えても大丈夫。毎日ひとこと英語で。',
    topic: 'COMMUNICATION',
    country: 'JP',
    avatar: 'bridge.svg',
    members: ['kenji', 'sofia', 'linh'],
    greeting: 'What did you have for breakfast?',
  },
  {
    name: 'Cat People',
    description: 'Pictures of cats. That is all.',
    topic: 'OTHER',
    country: 'US',
    avatar: 'cat.svg',
    members: ['sunja', 'ruth', 'linh', 'jack'],
    greeting: 'Rule one: there must be a cat in it.',
  },
  {
    name: '청담 산책 모임',
    description: '저녁마다 한강까지 천천히 걸어요.',
    topic: 'REGION',
    country: 'KR',
    avatar: 'trail.svg',
    members: ['seojun', 'minji'],
    greeting: '오늘도 일곱 시, 다리 아래에서 만나요.',
    at: [37.5262, 127.0521, '서울 강남구 청담동'],
  },
  {
    name: '압구정 책 읽는 밤',
    description: '한 달에 한 권, 끝까지 못 읽어도 괜찮아요.',
    topic: 'HOBBY',
    country: 'KR',
    avatar: 'cat.svg',
    members: ['minji', 'sunja'],
    greeting: '이번 달은 짧은 시집이에요.',
    hasPassword: true,
    at: [37.5281, 127.0402, '서울 강남구 압구정동'],
  },
  {
    name: 'Sài Gòn cà phê sáng',
    description: 'Mỗi sáng một quán mới.',
    topic: 'REGION',
    country: 'VN',
    avatar: 'latte.svg',
    members: ['tuan', 'linh'],
    greeting: 'Mai gặp nhau ở Quận 1 nhé.',
    at: [10.7741, 106.7038, 'Quận 1, TP. Hồ Chí Minh'],
  },
  {
    name: 'Sydney Harbour Walkers',
    description: 'From the Quay to wherever lunch is.',
    topic: 'REGION',
    country: 'AU',
    avatar: 'bridge.svg',
    members: ['jack', 'omar'],
    greeting: 'Sunday, ten o’clock, by the ferries.',
    at: [-33.8612, 151.2109, 'Circular Quay, Sydney'],
  },
];

const idOf = (key: string) => personByKey(key).id;

function infoOf({ topic, country, description, limit = 100, needsRealNames, at }: DemoRoom) {
  const origin_location = at && {
    address_detail: at[2],
    latitude: at[0],
    longitude: at[1],
    coordinates: [at[1], at[0]],
  };
  const rules = { max_member: limit, allow_anonymous_account: !needsRealNames, enable_location: !!at };
  return { topic, country, description, ...rules, origin_location };
}

function addAlias({ db }: Backend, personId: string, name: string) {
  const id = randomUUID();
  db.put('anonymous_profiles', { id, person_id: personId, name, avatar: '' });
  return id;
}

/** Open chats of every topic: open, with a password, full, with a place, and run under another name. */
export function plantOpenChats(backend: Backend): void {
  rooms.forEach((room, index) => {
    const begun = Date.now() - (40 + index) * DAY;
    const groupId = addGroup(backend, {
      group_type: 'OPEN_CHAT',
      name: room.name,
      avatar: room.avatar,
      info: asJson(infoOf(room)),
      password: room.hasPassword ? sha256(md5(demoRoomPassword)) : null,
      latitude: room.at?.[0] ?? null,
      longitude: room.at?.[1] ?? null,
      created_at: begun,
    });
    const [owner = '', ...others] = room.members.map(idOf);
    const profile_id = room.alias ? addAlias(backend, owner, room.alias) : null;
    addMember(backend, groupId, owner, { role: 'OWNER', is_staff: 1, profile_id });
    for (const member of others) addMember(backend, groupId, member);

    const row = addMessage(backend, { groupId, authorId: owner, type: 'TEXT', content: { message: room.greeting } });
    backend.db.update('messages', { created_at: begun, delivered_at: begun, changed_at: begun }, 'id = ?', row.id);
    const read = { latest_seen: row.message_id, latest_received: row.message_id };
    backend.db.update('members', read, 'group_id = ?', groupId);
  });
  addAlias(backend, idOf('emma'), 'Left Foot');
}
