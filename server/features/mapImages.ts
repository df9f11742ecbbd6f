/*
 * Finds map pictures around a place or for given posts, likes them, and counts a person's posts
 * and pictures. A picture has no audience of its own: its post decides who may see it, so the rows
 * carry the post's creator and privacy, or the post is checked first. The queries fetch
 * candidates, and readers, distance and tags then sift them in code. Posts also use
 * picturesOfPosts from outside the routes.
 */
import type { MapImage, MapImagesAnswer, MapOverviewAnswer } from '@/core/network/answers/map';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { ANY_OF, asJson, fromJson, groupBy } from '../kernel/database';
import { isRecord, listOf, number, optionalNumber, optionalText, place, text, type Body } from '../kernel/reading';
import { badRequest, notFound } from '../kernel/refusal';
import { distanceKm } from './distance';
import {
  mapImage,
  PLACED_IMAGES,
  readerOf,
  requirePost,
  toggleLike,
  type ImageRow,
  type PostRow,
} from './mapPostRecords';
import { stickerCategoryById } from './stickers';

/**
 * Besides the picture, what the reader needs to judge access and what the tag filter looks into.
 */
type PlacedRow = ImageRow & Pick<PostRow, 'creator_id' | 'privacy' | 'extra'>;

/** The kinds of tag by which the map can be filtered. */
const SECTIONS = ['old_stuff', 'real_estate', 'recruitment'];

/** A post passes if it has a tag of one of the chosen kinds, in one of the categories chosen for it. */
function tagFilter(body: Body): (post: Pick<PostRow, 'extra'>) => boolean {
  const sections = SECTIONS.map(name => body[name])
    .filter(isRecord)
    .map(({ sticker_key, category_keys }) => ({
      sticker: optionalText(sticker_key),
      categories: listOf(category_keys, key => text(key)),
    }));
  // With no kind chosen every post passes, even one without a tag.
  if (sections.length === 0) return () => true;
  return ({ extra }) => {
    const { enable_type_tag, stickers, sticker_category } = fromJson<Body>(extra, {});
    if (enable_type_tag !== true || !Array.isArray(stickers)) return false;
    // An unknown category becomes an empty key, which the test below accepts where no categories
    // were chosen.
    const category = stickerCategoryById(optionalText(sticker_category) ?? '', 'en')?.key ?? '';
    // One matching kind is enough, but within it sticker and category must both fit, and whatever
    // is left empty sets no condition. For sticker a and categories [x], a post with stickers [a,
    // b] in category x passes and one in category y doesn't; with categories [] both pass.
    return sections.some(
      ({ sticker, categories }) =>
        (!sticker || stickers.includes(sticker)) && (categories.length === 0 || categories.includes(category)),
    );
  };
}

/** Pictures around a place. One person's are not filtered by audience: the map asks for them as if they were its own. */
function near(body: Body, call: Call): MapImagesAnswer {
  const centre = place(body.latitude, body.longitude);
  if (!centre) throw badRequest();
  // In kilometres, as distanceKm measures. A radius of 0 is kept, since ?? replaces only a missing
  // one.
  const within = optionalNumber(body.radius) ?? 10;
  const creator = optionalText(body.creator_id) || null;
  const wanted = creator ? [] : listOf(body.privacy_settings_filters, number);
  const [reader, hasTag] = [readerOf(call), tagFilter(body)];
  // Pictures without a position are left out here, so the zeros in the distance below satisfy the
  // types and don't move a picture to 0, 0.
  const rows = call.db.all<PlacedRow>(
    `SELECT * FROM ${PLACED_IMAGES} WHERE latitude IS NOT NULL AND (creator_id = ?1 OR ?1 IS NULL)`,
    creator,
  );
  // A picture exactly on the edge still counts. Naming a creator lifts the choice of audiences,
  // but mayRead is asked in any case.
  const found = rows.filter(
    row =>
      distanceKm(centre, { latitude: row.latitude ?? 0, longitude: row.longitude ?? 0 }) <= within &&
      reader.mayRead(row) &&
      reader.isWanted(row, wanted) &&
      hasTag(row),
  );
  return { images: found.map(row => mapImage(call, row)) };
}

/** The pictures of these posts that the caller may see, post by post. */
export function picturesOfPosts(call: Call, postIds: readonly string[]): MapImage[] {
  const reader = readerOf(call);
  const rows = call.db.all<PlacedRow>(
    `SELECT * FROM ${PLACED_IMAGES} WHERE post_id IN ${ANY_OF} ORDER BY place`,
    asJson(postIds),
  );
  // The query orders by place across all posts, which mixes them. Grouping separates them again
  // and keeps the order within each.
  const byPost = groupBy(
    rows.filter(row => reader.mayRead(row)),
    row => row.post_id,
  );
  // The order of postIds decides, not that of the database. A post without visible pictures adds
  // nothing.
  return postIds.flatMap(id => byPost.get(id) ?? []).map(row => mapImage(call, row));
}

function like(body: Body, call: Call) {
  const row = call.db.one<ImageRow>('SELECT * FROM map_images WHERE id = ?', text(body.image_id));
  if (!row) throw notFound();
  // Called for its refusal, not its result: it must come before the toggle, or a picture could be
  // liked in a post that the caller can't have.
  requirePost(call, row.post_id);
  const isLiked = toggleLike(call, row.id);
  // The like's id is put together from picture and person, of whom there is one pair at most. When
  // the like was taken back, spreading false adds no key.
  return { image: mapImage(call, row), ...(isLiked && { like: { id: `${row.id}-${call.me}` } }) };
}

function overview(body: Body, call: Call): MapOverviewAnswer {
  const owner = optionalText(body.user_id) || call.me;
  const reader = readerOf(call);
  // Posts that the caller may not read are dropped first, so neither they nor their pictures enter
  // the sums about the owner.
  const posts = call.db
    .all<PostRow>('SELECT * FROM map_posts WHERE creator_id = ?', owner)
    .filter(post => reader.mayRead(post));
  const images = call.db.all<ImageRow>(
    `SELECT * FROM ${PLACED_IMAGES} WHERE post_id IN ${ANY_OF}`,
    asJson(posts.map(({ id }) => id)),
  );
  // Concerns the caller even when user_id asks about somebody else, and so needs no check of
  // audience.
  const mine = call.db.one<{ n: number }>(
    'SELECT count(*) n FROM map_images JOIN map_posts ON map_posts.id = post_id WHERE creator_id = ?',
    call.me,
  );
  const placed = images.filter(({ latitude }) => latitude !== null);
  // With three readable posts, the first with two placed pictures, the second with one unplaced
  // and the third with none, this gives 3 posts, 1 with a location and 3 album images. The set
  // counts a post once, however many placed pictures it has.
  return {
    total_post: posts.length,
    total_post_with_locations: new Set(placed.map(({ post_id }) => post_id)).size,
    total_my_images: mine?.n ?? 0,
    total_album_images: images.length,
  };
}

export const mapImageRoutes: Routes = {
  'map/overview': forMembers(overview),
  'map/image/get-near': forVisitors(near),
  'map/image/like': forMembers(like),
};
