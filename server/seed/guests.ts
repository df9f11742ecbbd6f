import { randomUUID } from 'node:crypto';
import { relate } from '../features/people';
import type { Backend } from '../kernel/calls';
import { personByKey } from './people';

const HOUR = 60 * 60 * 1000;
const idOf = (key: string) => personByKey(key).id;

/** What guests have written into each other's books: the owner, the author, how many hours ago, and the words. */
const entries: [owner: string, author: string, hours: number, content: string][] = [
  ['emma', 'sofia', 3, '¡Golazo el jueves! See you at training.'],
  ['emma', 'jack', 26, 'You still have my pump.'],
  ['emma', 'minji', 70, '멜버른에서 온 사진 너무 예뻐요!'],
  ['emma', 'linh', 200, 'Nhớ ghé Đà Nẵng nhé!'],
  ['minji', 'seojun', 2, '오늘 원두 최고였어요.'],
  ['minji', 'emma', 30, 'Saving a trip for your cheesecake.'],
  ['minji', 'sunja', 90, '밥은 먹고 일하니?'],
  ['linh', 'mai', 5, 'Cuối tuần về ăn cơm nha con.'],
  ['linh', 'minji', 48, '다낭 바다 사진 더 올려 주세요!'],
  ['jack', 'omar', 8, 'Kebabs on you, captain.'],
];

const visits: [owner: string, visitor: string, hours: number][] = [
  ['emma', 'sofia', 3],
  ['emma', 'kenji', 20],
  ['emma', 'jack', 26],
  ['emma', 'minji', 70],
  ['minji', 'seojun', 2],
  ['minji', 'linh', 12],
  ['linh', 'mai', 5],
  ['linh', 'emma', 40],
];

const follows: [follower: string, followed: string][] = [
  ['sofia', 'emma'],
  ['kenji', 'emma'],
  ['minji', 'emma'],
  ['emma', 'minji'],
  ['emma', 'sofia'],
  ['seojun', 'minji'],
  ['linh', 'minji'],
  ['tuan', 'linh'],
];

/** Profiles that have been looked at and written on. */
export function plantGuests({ db }: Backend): void {
  for (const [owner, author, hours, content] of entries) {
    const [owner_id, author_id] = [idOf(owner), idOf(author)];
    db.put('visitor_messages', {
      id: randomUUID(),
      owner_id,
      author_id,
      content,
      created_at: Date.now() - hours * HOUR,
    });
  }
  for (const [owner, visitor, hours] of visits) {
    db.put('visits', { owner_id: idOf(owner), visitor_id: idOf(visitor), at: Date.now() - hours * HOUR });
  }
  for (const [follower, followed] of follows) relate(db, idOf(follower), idOf(followed), { follows: 1 });
}
