/*
 * Shows the pictures of map posts outside their posts: the caller's own, also grouped by town,
 * those the caller has liked, and the details of a single one. It also suggests shops and places
 * for a keyword. The picture queries build on POSTED, which adds the creator and the audience of
 * the post to each picture, so a reader can judge a picture as it would judge the post. Lists of
 * pictures then pass through albumImage. Nothing is written here.
 */
import type { MapFileData, MapImage, MapImagesAnswer } from '@/core/network/answers/map';
import type { MapAlbumsAnswer, MapMediaInfo, NearbySuggestionsAnswer } from '@/core/network/answers/mapAlbums';
import { includeText } from '@/core/utils/text';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { fromJson, groupBy } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { text, type Body } from '../kernel/reading';
import { notFound } from '../kernel/refusal';
import { mapImage, readerOf, type ImageRow, type PostRow } from './mapPostRecords';
import { findPerson, userRecord } from './people';
import { searchPlaces, townAt } from './places';

type PostedImage = ImageRow & Pick<PostRow, 'creator_id' | 'privacy'>;

/**
 * Ends after the join, so that each query can add its own condition, order or further join. The
 * columns must match PostedImage.
 */
const POSTED = 'SELECT map_images.*, creator_id, privacy FROM map_images JOIN map_posts ON map_posts.id = post_id';

/** Newest first, and those of one post in its order. */
const ownImages = ({ db, me }: Call) =>
  db.all<PostedImage>(`${POSTED} WHERE creator_id = ? ORDER BY created_at DESC, map_posts.rowid DESC, place`, me);

/** An album's pictures are looked at outside their post, so they say themselves who posted them. */
function albumImage(call: Call, row: PostedImage): MapImage {
  // A creator who isn't found gives null, and the picture is shown all the same.
  const creator = findPerson(call.db, row.creator_id);
  return { ...mapImage(call, row), creator: creator ? userRecord(creator) : null };
}

/** Pictures without a position are in no album. */
function albums(call: Call): MapAlbumsAnswer {
  // With flatMap an empty array drops the picture and a bare object stays as one entry, so
  // filtering and looking up the town take one pass.
  const placed = ownImages(call).flatMap(row =>
    row.latitude === null || row.longitude === null
      ? []
      : { row, town: townAt(row.latitude, row.longitude, call.language) },
  );
  // The town's name is itself the key, in the caller's language, so pictures whose position gives
  // the same name share an album.
  const byTown = groupBy(placed, ({ town }) => town);
  return {
    albums: [...byTown].map(([name, found]) => ({ name, images: found.map(({ row }) => albumImage(call, row)) })),
  };
}

function likedImages(call: Call): MapImagesAnswer {
  // Being allowed to read is asked now, not when the like was given: a picture whose post has
  // since been closed to the caller drops out.
  const { mayRead } = readerOf(call);
  // The rowid of the like sets the order, so the picture liked last comes first, whatever the age
  // of its post.
  const rows = call.db.all<PostedImage>(
    `${POSTED} JOIN map_likes ON target_id = map_images.id WHERE person_id = ? ORDER BY map_likes.rowid DESC`,
    call.me,
  );
  return { images: rows.filter(mayRead).map(row => albumImage(call, row)) };
}

/** `file_id` is a picture of the map, or the file that it was uploaded as. */
function mediaInfo({ file_id }: Body, call: Call): MapMediaInfo {
  // Given a string, replace changes the first match alone, which is the privacy in the column
  // list. That adds the post's created_at without a second copy of the join.
  const row = call.db.one<PostedImage & { created_at: number }>(
    `${POSTED.replace('privacy', 'privacy, created_at')} WHERE map_images.id = ?1 OR file ->> '$.id' = ?1`,
    text(file_id),
  );
  // A missing picture and one that the caller may not see get the same answer, which doesn't
  // reveal that the second exists.
  if (!row || !readerOf(call).mayRead(row)) throw notFound();
  const { url } = fromJson<MapFileData>(row.file, { url: row.url });
  const creator = findPerson(call.db, row.creator_id);
  return {
    media: {
      url,
      created_at: new Date(row.created_at).toISOString(),
      captured_by: creator ? userRecord(creator) : null,
      modified_by: null,
    },
  };
}

/**
 * Holds for shops and addresses separately, so an answer can have up to 20 suggestions.
 */
const MOST_SUGGESTIONS = 10;

function suggestions({ keyword }: Body, call: Call): NearbySuggestionsAnswer {
  const wanted = text(keyword);
  // Names are compared in code by includeText, not in SQL. The order by stars comes first, so the
  // cut to ten keeps the shops with the most stars among those that match.
  const businesses = call.db
    .all<{ id: string; name: string; avatar: string; address: string }>('SELECT * FROM shops ORDER BY stars DESC')
    .filter(({ name }) => includeText(name, wanted));
  return {
    businesses: businesses.slice(0, MOST_SUGGESTIONS).map(({ id, name, avatar, address }) => ({
      id,
      name,
      avatar,
      address: fromJson(address, {}),
    })),
    address_suggestions: searchPlaces(wanted, call).slice(0, MOST_SUGGESTIONS),
    address_cards: [],
  };
}

const routes: Routes = {
  'map/get-album-by-user': forMembers((_, call) => albums(call)),
  'map/image/get-by-user': forMembers((_, call): MapImagesAnswer => ({
    images: ownImages(call).map(row => albumImage(call, row)),
  })),
  'map/image/get-liked-by-user': forMembers((_, call) => likedImages(call)),
  'map/media/info': forVisitors(mediaInfo),
  'map/search/near-by-suggestion': forVisitors(suggestions),
};

/**
 * These answer with lists of albums or pictures; the plain rules below turn their empty lists into
 * null.
 */
const listCalls = ['map/get-album-by-user', 'map/image/get-by-user', 'map/image/get-liked-by-user'];
const plain: PlainRules = {
  calls: Object.fromEntries(listCalls.map(path => [path, { answer: emptyListsAsNull }])),
};

export const mapAlbumsFeature: Feature = { routes: { social: routes }, plain };
