/*
 * Decodes a business's reviews together with their star statistics. Every exported type is derived
 * from the decoder of the same name, so changing a decoder's fields changes the type too.
 */
import { flag, id, list, listOrNone, number, openRecord, record, text, time, type Decoded } from '../shapes';
import { UploadedFile } from './files';

/** A customer's review of a business, with the owner's reply. */
export const ReviewModel = openRecord(
  { id },
  {
    star_number: number,
    message: text,
    images: list(UploadedFile),
    can_reply: flag,
    reply_message: text,
    created_at: time,
  },
);
export type ReviewModel = Decoded<typeof ReviewModel>;

/**
 * `star` identifies the row: { star: 5, number_of_reviews: 12 } stands for twelve five-star
 * reviews.
 */
export const StarCount = record({ star: number }, { number_of_reviews: number });
export type StarCount = Decoded<typeof StarCount>;

export const ReviewsAnswer = record(
  { reviews: listOrNone(ReviewModel) },
  { number_of_reviews_by_star: list(StarCount), total: number },
);
export type ReviewsAnswer = Decoded<typeof ReviewsAnswer>;
