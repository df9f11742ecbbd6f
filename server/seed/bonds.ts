import { relate } from '../features/people';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const DAY = 86_400_000;
const idOf = (key: string) => personByKey(key).id;

/** For how many days the two have been friends, and the labels that the first has given the second. */
const friendships: [one: string, other: string, days: number, ...labels: string[]][] = [
  ['emma', 'jack', 1190, 'FAMILY'],
  ['emma', 'ruth', 1190, 'FAMILY'],
  ['emma', 'daniel', 640, 'FRIEND', 'COLLEAGUE'],
  ['emma', 'minji', 512, 'FRIEND'],
  ['emma', 'linh', 430, 'COMPANY'],
  ['emma', 'sofia', 212],
  ['emma', 'omar', 96, 'COLLEAGUE'],
  ['emma', 'kenji', 31],
  ['minji', 'seojun', 871, 'COMPANY'],
  ['minji', 'sunja', 1404, 'FAMILY'],
  ['minji', 'linh', 430, 'FRIEND'],
  ['linh', 'tuan', 980, 'FAMILY'],
  ['linh', 'mai', 980, 'FAMILY'],
];

/** Who would like to be whose friend. */
const requests = [
  ['seojun', 'emma'],
  ['emma', 'mai'],
  ['tuan', 'minji'],
] as const;

/** Gives the friendships of the demo people a past, and them something to answer. */
export function plantBonds({ db }: Backend): void {
  for (const [one, other, days, ...labels] of friendships) {
    const since = Date.now() - days * DAY;
    relate(db, idOf(one), idOf(other), { since, labels: asJson(labels) });
    relate(db, idOf(other), idOf(one), { since });
  }
  for (const [asking, asked] of requests) {
    relate(db, idOf(asking), idOf(asked), { type: 'MY_REQUESTS' });
    relate(db, idOf(asked), idOf(asking), { type: 'INVITATIONS' });
  }
}
