import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const DAY = 24 * 60 * 60 * 1000;

export const demoAlbums = [
  {
    id: 'album-season',
    group: 'rovers',
    by: 'daniel',
    days: 20,
    name: 'This season',
    pictures: ['pitch', 'sunset', 'cake', 'group-rovers'],
  },
  {
    id: 'album-away',
    group: 'rovers',
    by: 'emma',
    days: 6,
    name: 'Away weekend',
    pictures: ['beach', 'bridge', 'market', 'soup', 'latte', 'bike', 'film'],
  },
  {
    id: 'album-garden',
    group: 'clarkes',
    by: 'ruth',
    days: 12,
    name: 'Mum’s garden',
    pictures: ['garden', 'cat', 'cake'],
  },
  {
    id: 'album-trails',
    group: 'hikers',
    by: 'kenji',
    days: 9,
    name: 'Trails we walked',
    pictures: ['trail', 'bridge', 'sunset'],
  },
];

/** `groups` gives the id of each demo group by its key. */
export function plantAlbums({ db }: Backend, groups: Map<string, string>): void {
  for (const { id, group, by, days, name, pictures } of demoAlbums) {
    const [owner_id, created_at] = [personByKey(by).id, Date.now() - days * DAY];
    db.put('albums', { id, group_id: groups.get(group) ?? '', owner_id, name, created_at });
    pictures.forEach((picture, place) => {
      const url = `${picture}.svg`;
      const file = asJson({ url, origin_name: url, file_type: 'photo', ratio: 133 });
      db.put('album_images', {
        id: `${id}-${place}`,
        album_id: id,
        owner_id,
        url,
        file,
        created_at: created_at - place,
      });
    });
  }
}
