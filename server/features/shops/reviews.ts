/*
 * Stores the reviews that guests write about their bookings, with likes and a reply from the shop,
 * and lists them by shop, product or person. The average rating is kept on the shop's row, so
 * creating, changing and deleting a review each recompute it after their write. Lists and single
 * reviews share one record builder, whose answer depends on the caller. Authors are recognised by
 * the person on the review, and staff by their role at the shop it belongs to.
 */
import { randomUUID } from 'node:crypto';
import type { UploadedFile } from '@/core/network/answers/files';
import type { ReviewsAnswer } from '@/core/network/answers/reviews';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import { serverTime } from '../../kernel/changeClock';
import { asJson, fromJson, type Database } from '../../kernel/database';
import { number, optionalText, page, records, text, type Body } from '../../kernel/reading';
import { badRequest, forbidden, notFound } from '../../kernel/refusal';
import { findPerson, userRecord } from '../people';
import { State, type BookingRow } from './bookings';
import { productRecord } from './products';
import { shopInPast } from './profiles';
import { findRecord, requireRecord, requireShop, requireStaff } from './store';

interface ReviewRow {
  id: string;
  shop_id: string;
  /**
   * Copied from the booking. The product may be deleted later, and the review then shows null in
   * its place.
   */
  product_id: string | null;
  booking_id: string | null;
  person_id: string;
  stars: number;
  message: string;
  /**
   * A JSON list, parsed again each time the review is shown.
   */
  images: string;
  /**
   * `can_reply` and the owner's filter for answered reviews both go by this column.
   */
  reply: string;
  created_at: number;
}

/**
 * Runs its own queries for the author, product, shop and likes of each review, so a page of 20
 * repeats them 20 times. The shop comes from `shopInPast`, which also finds deleted ones.
 */
function reviewRecord(call: Call, row: ReviewRow) {
  const { db, me } = call;
  const [person, product] = [findPerson(db, row.person_id), findRecord(db, 'product', row.product_id ?? '')];
  // The ids are loaded instead of a count, because the answer needs both the number of likes and
  // whether the caller's is among them.
  const likes = db
    .all<{ person_id: string }>('SELECT person_id FROM shop_review_likes WHERE review_id = ?', row.id)
    .map(like => like.person_id);
  return {
    id: row.id,
    user: person ? userRecord(person) : null,
    business: shopInPast(db, row.shop_id),
    product: product ? productRecord(call, product) : null,
    star_number: row.stars,
    message: row.message,
    images: fromJson<UploadedFile[]>(row.images, []),
    reply_message: row.reply,
    can_reply: row.reply === '',
    can_action: row.person_id === me,
    like_data: { like: likes.length, include_my_like: likes.includes(me) },
    created_at: serverTime(row.created_at),
  };
}

function requireReview({ db }: Call, id: unknown): ReviewRow {
  const row = db.one<ReviewRow>('SELECT * FROM shop_reviews WHERE id = ?', text(id));
  if (!row) throw notFound();
  return row;
}

/**
 * An unknown id is refused as not found, and a review by somebody else as forbidden.
 */
function requireOwn(call: Call, id: unknown): ReviewRow {
  const row = requireReview(call, id);
  if (row.person_id !== call.me) throw forbidden('of_another');
  return row;
}

/** The average that the shop is listed with. */
function countStars(db: Database, shopId: string): void {
  // An average without GROUP BY gives one row even when no review matches, hence the `!`. Its
  // value is then null, so deleting the last review puts the shop back to 0. Stars of 4 and 5 give
  // 4.5.
  const { stars } = db.one<{ stars: number | null }>(
    'SELECT avg(stars) AS stars FROM shop_reviews WHERE shop_id = ?',
    shopId,
  )!;
  db.update('shops', { stars: stars ?? 0 }, 'id = ?', shopId);
}

/**
 * A column name can't be bound as a parameter, so it is written into the SQL itself. This type
 * limits it to three fixed names; request input must never reach it.
 */
type Column = 'shop_id' | 'product_id' | 'person_id';

/**
 * `only` is added to the SQL as it stands, so callers must pass fixed text. Both queries share the
 * same condition, which keeps the counts in step with the list.
 */
function reviewsBy(call: Call, column: Column, id: string, body: Body, only = ''): ReviewsAnswer {
  const { limit, offset } = page(body);
  const where = `WHERE ${column} = ?${only}`;
  const rows = call.db.all<ReviewRow>(
    `SELECT * FROM shop_reviews ${where} ORDER BY created_at DESC, rowid DESC LIMIT ? OFFSET ?`,
    id,
    limit,
    offset,
  );
  // Stars may be fractions, so they are rounded into groups: 4.4 counts as 4 and 4.5 as 5. The
  // groups cover all matching reviews, not just the page, and their sum is the total: two of 5 and
  // one of 4 make 3. A rating that nobody gave has no entry.
  const counts = call.db.all<{ star: number; number_of_reviews: number }>(
    `SELECT CAST(round(stars) AS INTEGER) AS star, count(*) AS number_of_reviews FROM shop_reviews ${where}
      GROUP BY star ORDER BY star DESC`,
    id,
  );
  return {
    reviews: rows.map(row => reviewRecord(call, row)),
    number_of_reviews_by_star: counts,
    total: counts.reduce((sum, { number_of_reviews }) => sum + number_of_reviews, 0),
  };
}

function readContent(body: Body) {
  const stars = number(body.star_number);
  // Both ends are allowed: 1 and 5 pass, 0.5 and 5.5 don't.
  if (stars < 1 || stars > 5) throw badRequest();
  return {
    stars,
    message: optionalText(body.message, 5000) ?? '',
    images: asJson(records(body.images, 30).filter(({ url }) => typeof url === 'string')),
  };
}

const saved = (row: ReviewRow) => ({
  booking: row.booking_id,
  review_id: row.id,
  star_number: row.stars,
  images: fromJson<UploadedFile[]>(row.images, []),
  message: row.message,
});

/**
 * Replaces the stars, message and images together, so an update must send again whatever it wants
 * to keep. The reply and the creation time stay. The stars are counted after the write, since the
 * average is read from the table.
 */
function change(body: Body, call: Call, row: ReviewRow) {
  const { stars, message, images } = readContent(body);
  call.db.update('shop_reviews', { stars, message, images }, 'id = ?', row.id);
  countStars(call.db, row.shop_id);
  return saved({ ...row, stars, message, images });
}

/** Each booking is reviewed once, by whoever made it and was there. */
function create(body: Body, call: Call) {
  const id = text(body.booking_id ?? body.booking);
  // Searching by the caller as well makes somebody else's booking look the same as one that
  // doesn't exist.
  const booking = call.db.one<BookingRow>('SELECT * FROM bookings WHERE id = ? AND person_id = ?', id, call.me);
  if (!booking) throw notFound();
  // The answer to a first attempt may have been lost, so that its author tries again.
  const known = call.db.one<ReviewRow>('SELECT * FROM shop_reviews WHERE booking_id = ?', id);
  // Comes before the test of the booking's state, so a review that exists can be sent again even
  // if the booking is no longer ACCEPTED. It also avoids a second row, which the unique
  // `booking_id` forbids.
  if (known) return change(body, call, known);
  if (booking.state !== State.ACCEPTED) throw badRequest();
  // `readContent` runs while the row is being built, so bad stars are refused before anything is
  // stored.
  const row: ReviewRow = {
    id: randomUUID(),
    shop_id: booking.shop_id,
    product_id: booking.product_id,
    booking_id: id,
    person_id: call.me,
    ...readContent(body),
    reply: '',
    created_at: Date.now(),
  };
  call.db.put('shop_reviews', { ...row });
  countStars(call.db, row.shop_id);
  return saved(row);
}

/**
 * Makes the handler for either direction. The pair is the table's primary key, so one person
 * counts once per review, and taking back a like that isn't there deletes nothing.
 */
function like(isLiked: boolean) {
  return (body: Body, call: Call) => {
    const { id } = requireReview(call, body.review_id);
    const pair = { review_id: id, person_id: call.me };
    if (isLiked) call.db.put('shop_review_likes', pair, 'review_id, person_id');
    else call.db.run('DELETE FROM shop_review_likes WHERE review_id = ? AND person_id = ?', id, call.me);
    return { review_id: id };
  };
}

/** Bookings that their guest can still say something about. */
function notYetReviewed(body: Body, call: Call) {
  const { limit, offset } = page(body);
  // The inner IS NOT NULL matters: in SQL, NOT IN against a list that holds a null is never true,
  // so a single review without a booking would empty the whole answer.
  const rows = call.db.all<BookingRow>(
    `SELECT * FROM bookings WHERE person_id = ? AND state = '${State.ACCEPTED}'
      AND id NOT IN (SELECT booking_id FROM shop_reviews WHERE booking_id IS NOT NULL)
      ORDER BY created_at DESC LIMIT ? OFFSET ?`,
    call.me,
    limit,
    offset,
  );
  const bookings = rows.map(({ id, shop_id, date, time }) => {
    return { id, business: shopInPast(call.db, shop_id), paid_at: `${date} ${time}`, can_review: true };
  });
  return { bookings };
}

export const reviewRoutes: Routes = {
  'owner/review/business-review-list': forMembers((body, call) => {
    const { id } = requireStaff(call, body.business_id);
    // Only a plain true selects the answered reviews; anything else, a missing value included,
    // gives the unanswered ones. The counts and the total cover the same half.
    return reviewsBy(call, 'shop_id', id, body, body.is_replied === true ? " AND reply <> ''" : " AND reply = ''");
  }),
  'owner/review/detail': forMembers((body, call) => {
    const row = requireReview(call, body.review_id);
    // The shop is taken from the review and not from the body, so a role at one shop doesn't open
    // the reviews of another.
    requireStaff(call, row.shop_id);
    return reviewRecord(call, row);
  }),
  'owner/review/reply-create': forMembers((body, call) => {
    const row = requireReview(call, body.review_id);
    requireStaff(call, row.shop_id, RoleType.ADMIN);
    const reply = text(body.message, 5000);
    // A second reply overwrites the first, as there is one column for it.
    call.db.update('shop_reviews', { reply }, 'id = ?', row.id);
    return reviewRecord(call, { ...row, reply });
  }),

  'client/review/create': forMembers(create),
  'client/review/update': forMembers((body, call) => change(body, call, requireOwn(call, body.review_id))),
  'client/review/delete': forMembers((body, call) => {
    // The row is read before the delete because its shop id is needed afterwards to count the
    // stars again.
    const row = requireOwn(call, body.review_id);
    call.db.run('DELETE FROM shop_reviews WHERE id = ?', row.id);
    countStars(call.db, row.shop_id);
    return { review_id: row.id };
  }),
  'client/review/list': forMembers((body, call) => reviewsBy(call, 'person_id', call.me, body)),
  'client/review/not-yet-reviewed-list': forMembers(notYetReviewed),
  'client/review/business-review-list': forVisitors((body, call) =>
    reviewsBy(call, 'shop_id', requireShop(call.db, body.business_id).id, body),
  ),
  'client/review/product-review-list': forVisitors((body, call) =>
    reviewsBy(call, 'product_id', requireRecord(call.db, 'product', body.product_id).id, body),
  ),
  'client/review/v2/user-reviews': forVisitors((body, call) => reviewsBy(call, 'person_id', text(body.uid), body)),
  'client/review/v2/like': forMembers(like(true)),
  'client/review/v2/unlike': forMembers(like(false)),
  'client/news-feed/v2': forVisitors((body, call) => {
    const { limit, offset } = page(body);
    // Reviews of all shops together, newest first, with rowid settling equal times.
    const rows = call.db.all<ReviewRow>(
      'SELECT * FROM shop_reviews ORDER BY created_at DESC, rowid DESC LIMIT ? OFFSET ?',
      limit,
      offset,
    );
    return { reviews: rows.map(row => reviewRecord(call, row)) };
  }),
};

/**
 * `product_id` has no foreign key, so deleting a product leaves its reviews in place. A like, in
 * contrast, is declared to go with its review.
 */
export const reviewTables = `
CREATE TABLE IF NOT EXISTS shop_reviews (
  id TEXT PRIMARY KEY,
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  product_id TEXT,
  booking_id TEXT UNIQUE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  stars REAL NOT NULL,
  message TEXT NOT NULL,
  images TEXT NOT NULL,
  reply TEXT NOT NULL DEFAULT '',
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS shop_reviews_by_shop ON shop_reviews (shop_id, created_at);
CREATE TABLE IF NOT EXISTS shop_review_likes (
  review_id TEXT NOT NULL REFERENCES shop_reviews (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  PRIMARY KEY (review_id, person_id)
);
`;
