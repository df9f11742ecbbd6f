import { randomUUID } from 'node:crypto';
import { ownFolder } from '../features/folders';
import { Audience } from '../features/mapPostRecords';
import { addPerson } from '../features/newPerson';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { openCall } from '../kernel/gate';
import { demoPeople, personByKey } from './people';
import { demoPosts } from './places';

const HOUR = 60 * 60 * 1000;
const EVERYBODY = Object.values(Audience).toSorted((a, b) => a - b);

interface Region {
  people: readonly string[];
  /** Squares, parks and streets, none of them in the water. */
  places: readonly (readonly [latitude: number, longitude: number])[];
  /** What is written there, with the picture that it begins with. */
  says: readonly (readonly [picture: string, text: string])[];
  answers: readonly string[];
}

const regions: readonly Region[] = [
  {
    people: ['minji', 'seojun', 'sunja'],
    answers: ['나도 갈래!', '사진 너무 좋다', '다음엔 꼭 불러 줘요'],
    places: [[37.5211, 127.0478], [37.5245, 127.0352], [37.5115, 127.0595], [37.5088, 127.049], [37.5205, 127.0227], [37.4979, 127.0276], [37.5446, 127.0557], [37.5606, 126.9256], [37.5563, 126.9236], [37.5826, 126.9836], [37.5512, 126.9882], [37.5172, 127.0413]],
    says: [
      ['place-hanok.svg', '북촌은 아침 일찍 걸어야 제맛. 기와 위로 햇살이 천천히 내려온다.'],
      ['place-tower.svg', '남산까지 걸어 올라왔더니 커피가 두 배로 맛있다.'],
      ['place-blossom.svg', '벚꽃 터널 통과 중! 꽃잎이 머리에 붙은 줄도 모르고 한참 걸었네요 🌸'],
      ['latte.svg', '새로 생긴 골목 카페. 사장님이 원두 이야기를 20분이나 해 주셨다.'],
      ['place-night.svg', '야근 끝나고 보는 야경은 왜 이렇게 예쁜지.'],
      ['place-noodles.svg', '비 오는 날엔 역시 칼국수. 김치가 반칙입니다.'],
      ['place-books.svg', '동네 책방에서 한 시간. 결국 세 권을 들고 나왔다.'],
      ['place-alley.svg', '이 골목은 전구가 켜지는 저녁 여섯 시가 제일 좋아요.'],
      ['place-picnic.svg', '서울숲 돗자리 자리 잡았어요. 김밥은 내가, 과일은 네가!'],
      ['place-train.svg', '2호선 창밖으로 노을이 지나간다. 오늘은 책을 덮고 밖을 봤다.'],
      ['cat.svg', '단골 고양이가 오늘은 먼저 인사했다. 역사적인 날.'],
      ['place-rain.svg', '우산 하나를 셋이서. 다 젖었지만 다 웃었다.'],
      ['cake.svg', '생일 케이크를 직접 구웠어요. 모양은 묻지 마세요.'],
      ['place-stairs.svg', '계단이 많은 동네의 좋은 점: 어디서나 전망이 좋다.'],
    ],
  },
  {
    people: ['emma', 'jack', 'daniel', 'sofia', 'kenji', 'omar'],
    answers: ['Save me a seat!', 'This made my day', 'Next time call me first'],
    places: [[-37.7662, 144.9612], [-37.7436, 144.964], [-37.799, 144.978], [-37.8136, 144.9631], [-37.806, 144.9712], [-37.864, 144.984], [-37.7758, 144.9702], [-37.7881, 144.9602]],
    says: [
      ['place-picnic.svg', 'Saturday plan: rug, cheese, no phone. (After this post.)'],
      ['place-train.svg', 'Missed the tram, met a neighbour, missed the next one too.'],
      ['place-books.svg', 'The second-hand bookshop on the corner smells like every good winter I can remember.'],
      ['bike.svg', 'Twelve kilometres before breakfast. My legs have filed a complaint.'],
      ['place-kite.svg', 'Four metres of string, one very proud nephew.'],
      ['soup.svg', 'Pumpkin soup for twelve, because the pot only knows one size.'],
      ['place-rain.svg', 'Four seasons in one day, and I packed for the wrong three.'],
      ['market.svg', 'Went to the market for parsley. Came home with a cactus and two loaves.'],
      ['place-alley.svg', 'New mural behind the bakery. Go before it gets famous.'],
      ['pitch.svg', 'We lost 4–1 and I have never had more fun. Training on Thursday!'],
      ['garden.svg', 'The beans have reached the fence and are now negotiating with the neighbours.'],
      ['cat.svg', 'This gentleman follows me from the station every evening. He has no name and no manners.'],
    ],
  },
  {
    people: ['linh', 'tuan', 'mai'],
    answers: ['Cho đi với!', 'Nhìn mà thèm', 'Mai ghé nhé'],
    places: [[16.047, 108.238], [16.06, 108.217], [16.069, 108.153], [16.0544, 108.2022], [16.0471, 108.2068]],
    says: [
      ['place-noodles.svg', 'Mì Quảng của bà bán đầu hẻm, ăn mười năm vẫn thèm.'],
      ['beach.svg', 'Nắng vừa đủ, sóng vừa đủ, chỉ thiếu thời gian thôi.'],
      ['bridge.svg', 'Tối nay cầu phun lửa, cả nhà ra sớm giữ chỗ nhé!'],
      ['market.svg', 'Chợ sáng hôm nay xoài ngọt lắm, mua hai ký mà ăn hết một ký trên đường về.'],
      ['place-lake.svg', 'Trốn việc nửa ngày lên hồ. Đừng nói với sếp.'],
      ['place-rain.svg', 'Mưa rào lúc tan làm, cả phố đứng chung một mái hiên.'],
      ['latte.svg', 'Cà phê muối lần đầu. Mặn, rồi ngọt, rồi gọi thêm ly nữa.'],
      ['place-kite.svg', 'Bin thả diều được hẳn năm phút. Kỷ lục mới!'],
    ],
  },
]; // prettier-ignore

/** What is for sale, to let or wanted: the tag, its category, the picture and the text. */
const offers = [
  ['SELL_OLD_STUFF', 'OLD_STUFF-FURNITURE', 'thing-chair.svg', '이사하면서 의자 정리합니다. 앉은 횟수 열 번 미만이에요.'],
  ['SELL_OLD_STUFF', 'OLD_STUFF-FURNITURE', 'thing-sofa.svg', '3인용 소파, 고양이 없는 집에서 썼습니다. 직접 가져가실 분!'],
  ['RENT_OLD_STUFF', 'OLD_STUFF-OTHER', 'thing-guitar.svg', '통기타와 앰프 주말 대여해요. 코드 세 개는 무료로 알려 드립니다.'],
  ['RENT_REAL_ESTATE', 'REAL_ESTATE-STUDIO', 'thing-flat.svg', '햇빛 잘 드는 원룸. 역까지 걸어서 6분, 빵집까지 2분.'],
  ['SELL_REAL_ESTATE', 'REAL_ESTATE-APARTMENT', 'thing-flat.svg', '남향 아파트, 창밖으로 공원이 보입니다.'],
  ['RECRUITMENT', 'RECRUITMENT-PART_TIME', 'latte.svg', '주말 아침을 함께할 바리스타를 찾습니다. 라테 아트는 배우면서!'],
] as const; // prettier-ignore

const everyPicture = [...new Set(regions.flatMap(({ says }) => says.map(([picture]) => picture)))];

const familyNames = ['김', '이', '박', '최', '정', '강', '조', '윤', '장'];
const givenNames = ['하늘', '도윤', '서연', '지호', '예린'];
const neighbours = familyNames.flatMap(family => givenNames.map(given => family + given));

const greetings = [
  '여기 어디예요?',
  '저도 내일 가 볼래요!',
  '사진 분위기 최고예요',
  '오 저 여기 단골인데요 😄',
  '다음엔 같이 가요',
];

interface DemoPost {
  id?: string;
  by: string;
  text: string;
  hours: number;
  at: readonly [latitude: number, longitude: number];
  pictures: readonly string[];
  liked: readonly string[];
  /** Whoever likes the post also keeps its first picture among the pictures that they like. */
  isKept?: boolean;
  comments?: readonly (readonly [by: string, text: string])[];
  privacy?: readonly number[];
  extra?: object;
}

function plantPost({ db }: Backend, post: DemoPost): void {
  const [id, created_at] = [post.id ?? randomUUID(), Date.now() - post.hours * HOUR];
  const [latitude, longitude] = post.at;
  db.put('map_posts', {
    id,
    creator_id: post.by,
    content: post.text,
    privacy: asJson(post.privacy ?? EVERYBODY),
    extra: asJson(post.extra ?? {}),
    created_at,
  });
  post.pictures.forEach((url, place) => {
    const [imageId, isKept] = [randomUUID(), post.isKept && place === 0];
    const file = asJson({ url, ratio: url === 'place-alley.svg' ? 75 : 133, file_type: 'image/svg+xml' });
    db.put('map_images', { id: imageId, post_id: id, url, file, latitude, longitude, place });
    for (const person_id of isKept ? post.liked : []) db.put('map_likes', { target_id: imageId, person_id });
  });
  for (const person_id of post.liked) db.put('map_likes', { target_id: id, person_id });
  (post.comments ?? []).forEach(([creator_id, content], nth) => {
    const comment = { id: randomUUID(), post_id: id, creator_id, content };
    db.put('map_comments', { ...comment, created_at: created_at + (nth + 1) * 60_000 });
  });
}

const idOf = (key: string) => personByKey(key).id;
const keys = demoPeople.map(({ key }) => key);

/** Scatters posts around a place, always in the same way. No step is wide enough to leave the land. */
const near = ([latitude, longitude]: readonly [number, number], nth: number): [number, number] => [
  latitude + (((nth * 37) % 11) - 5) * 0.00035,
  longitude + (((nth * 53) % 13) - 6) * 0.00035,
];

const PER_REGION = [95, 60, 36];

function plantRegion(backend: Backend, { people, places, says, answers }: Region, count: number): void {
  for (let nth = 0; nth < count; nth++) {
    const [picture, text] = says[nth % says.length]!;
    const more = everyPicture.filter(other => other !== picture);
    const pictures = Array.from({ length: (nth * 7) % 5 }, (_, i) => more[(nth * 3 + i * 5) % more.length]!);
    plantPost(backend, {
      by: idOf(people[(nth + Math.floor(nth / says.length)) % people.length]!),
      text,
      hours: 3 + nth * 9 + (nth % 5),
      at: near(places[(nth * 5) % places.length]!, nth),
      pictures: [picture, ...new Set(pictures)],
      liked: keys.filter((_, i) => (i * 5 + nth) % 4 === 0).map(idOf),
      isKept: nth % 5 === 0,
      comments: answers.slice(0, nth % 4).map((answer, i) => [idOf(people[(nth + i) % people.length]!), answer]),
      privacy: nth % 9 === 8 ? [Audience.FRIENDS, Audience.MINE] : undefined,
    });
  }
}

export const FAVOURITE = 'post-blossom';

/** One that everybody in the neighbourhood likes and talks about. */
function plantFavourite(backend: Backend): void {
  // Some show no face.
  const faces = ['cat.svg', 'place-blossom.svg', 'bike.svg', '', 'latte.svg', 'trail.svg', 'place-hanok.svg'];
  const people = neighbours.map((name, nth) =>
    addPerson(backend.db, { name, avatar: faces[nth % faces.length], country: 'ko', target_language: 'ko' }),
  );
  plantPost(backend, {
    id: FAVOURITE,
    by: idOf('minji'),
    text: '카페 온다 앞 벚나무가 올해도 피었어요. 커피는 천천히, 봄은 빨리 마셔야 합니다 🌸',
    hours: 5,
    at: [37.5606, 126.9256],
    pictures: ['place-blossom.svg', 'latte.svg', 'place-alley.svg', 'cat.svg'],
    liked: people,
    comments: people.map((id, nth) => [id, greetings[nth % greetings.length]!]),
  });
}

function plantOffers(backend: Backend): void {
  const seller = idOf('minji');
  const call = openCall(backend, { path: '', token: '', language: 'ko', appVersion: 1, timeZone: 9 });
  const channel_id = ownFolder({ ...call, me: seller });
  offers.forEach(([sticker, category, picture, text], nth) => {
    plantPost(backend, {
      by: seller,
      text,
      hours: 8 + nth * 20,
      at: near([37.5211, 127.0478], nth),
      pictures: [picture],
      liked: [idOf('seojun')],
      extra: {
        enable_type_tag: true,
        stickers: [sticker],
        sticker_category: category,
        channel_id,
        address: { name: '서울 강남구 청담동', short_address: '청담동', latitude: 37.5211, longitude: 127.0478 },
        ...(sticker === 'RECRUITMENT' && {
          end_date: new Date(Date.now() + 30 * 24 * HOUR).toISOString().slice(0, 10),
        }),
      },
    });
  });
}

/** About 200 posts around where the demo people live and where the map opens. */
export function plantMapPosts(backend: Backend): void {
  for (const { days, by, text, picture, at, liked, comments } of demoPosts) {
    plantPost(backend, {
      by: idOf(by),
      text,
      hours: days * 24,
      at,
      pictures: [picture],
      liked: liked.map(idOf),
      comments: comments.map(([key, content]) => [idOf(key), content]),
    });
  }
  regions.forEach((region, nth) => plantRegion(backend, region, PER_REGION[nth]!));
  plantOffers(backend);
  plantFavourite(backend);
}
