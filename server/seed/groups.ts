import type { GroupKind } from '@/core/network/answers/groups';

export interface DemoGroup {
  key: string;
  kind: GroupKind;
  name: string;
  avatar?: string;
  /** The first one owns it. */
  members: string[];
  staff?: string[];
  info?: Record<string, unknown>;
  settings?: Record<string, unknown>;
}

/** Sits in Melbourne's hills. */
const trailhead = { address_detail: 'Sherbrooke, Victoria', latitude: -37.885, longitude: 145.36 };

/** Whoever presses "Contact" on the café's card comes back to the chat that is there. */
const aboutOnda = { type: 'BUSINESS_CARD', business_card_id: 'card-onda' };

export const demoGroups: DemoGroup[] = [
  { key: 'clarkes', kind: 'NORMAL', name: 'The Clarkes', avatar: 'garden.svg', members: ['ruth', 'emma', 'jack'] },
  {
    key: 'rovers',
    kind: 'NORMAL',
    name: 'Brunswick Rovers',
    avatar: 'group-rovers.svg',
    members: ['emma', 'daniel', 'sofia', 'omar', 'kenji', 'jack'],
  },
  {
    key: 'street',
    kind: 'NORMAL',
    name: 'Wattle Street',
    avatar: 'group-street.svg',
    members: ['daniel', 'emma', 'sofia', 'jack'],
  },
  {
    key: 'onda-staff',
    kind: 'NORMAL',
    name: '카페 온다 직원방',
    avatar: 'group-onda.svg',
    members: ['minji', 'seojun'],
  },
  { key: 'minji-family', kind: 'NORMAL', name: '우리 가족', avatar: '', members: ['minji', 'sunja'] },
  { key: 'linh-family', kind: 'NORMAL', name: 'Nhà mình ❤️', avatar: 'bridge.svg', members: ['linh', 'tuan', 'mai'] },
  {
    key: 'support-emma',
    kind: 'SUPPORT_FOLDER',
    name: '',
    members: ['emma'],
    staff: ['minji', 'seojun'],
    info: aboutOnda,
  },
  {
    key: 'support-linh',
    kind: 'SUPPORT_FOLDER',
    name: '',
    members: ['linh'],
    staff: ['minji', 'seojun'],
    info: aboutOnda,
  },
  {
    key: 'hikers',
    kind: 'OPEN_CHAT',
    name: 'Sunday Hikers Melbourne',
    avatar: 'group-hikers.svg',
    members: ['kenji', 'emma', 'sofia', 'omar'],
    info: {
      topic: 'HOBBY',
      country: 'AU',
      description: 'Easy walks, good talks. We leave from Flinders Street on Sunday mornings.',
      max_member: 100,
      allow_anonymous_account: true,
      enable_location: true,
      origin_location: { ...trailhead, coordinates: [trailhead.longitude, trailhead.latitude] },
    },
  },
  { key: 'party', kind: 'CALENDAR_EVENT', name: 'Captain’s day', members: ['emma', 'sofia', 'kenji', 'omar'] },
];

export const demoFolder = {
  id: '6c2f9e17-40ab-4d85-b3e1-7d0a58c4f621',
  name: '카페 온다',
  avatar: 'group-onda.svg',
  members: ['minji', 'seojun'],
  suggestions: ['안녕하세요, 카페 온다입니다. 무엇을 도와드릴까요?', 'Hello! How can we help you?'],
};

/** The newest first. */
export const demoMemos = [
  { owner: 'emma', name: 'Shopping', avatar: 'memo-shopping.svg', notes: ['Oats, walnuts, honey. And soy sauce (!)', 'Cat food for His Majesty'] },
  { owner: 'minji', name: '메뉴 아이디어', avatar: 'memo-recipe.svg', notes: ['귤 마멀레이드 스콘', '레몬 케이크: 엠마 할머니 레시피'] },
  { owner: 'linh', name: 'Việc nhà', avatar: 'memo-note.svg', notes: ['Sửa quạt trong phòng Bin', 'Mua vé tàu về quê trước ngày 10'] },
  { owner: 'emma', name: 'Recipes', avatar: 'memo-recipe.svg', notes: ['Mum’s pumpkin soup. Ask about the nutmeg', 'Lemon cake: three lemons, not two'] },
  { owner: 'minji', name: '원두 주문', avatar: 'memo-money.svg', notes: ['에티오피아 5kg, 콜롬비아 3kg', '우유는 화요일에 배송'] },
  { owner: 'emma', name: 'Off to Đà Nẵng', avatar: 'memo-travel.svg', notes: ['Linh says not in October', 'Passport runs out in March!'] },
]; // prettier-ignore
