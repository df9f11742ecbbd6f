import { eq } from 'drizzle-orm';
import { contains, type Clause } from '@/core/storage/database/clauses';
import { profileSchema } from '@/core/storage/tables/profiles';
import { sanitizeText } from '@/core/utils/text';

export interface ProfileFilter {
  /** How the person stands to them. */
  type?: string;
  /** Part of a name, as it is typed. Blanks alone are no search. */
  textSearch?: string;
  /** Those whom the person follows. */
  is_following?: boolean;
  /** Those who follow the person. */
  is_followee?: boolean;
}

/** In no order. */
export const queryProfileFilter = ({ type, textSearch, is_following, is_followee }: ProfileFilter = {}): Clause => [
  !!type && eq(profileSchema.type, type),
  !!textSearch?.trim() && contains(profileSchema.search_name, sanitizeText(textSearch)),
  is_followee !== undefined && eq(profileSchema.is_followee, is_followee),
  is_following !== undefined && eq(profileSchema.is_following, is_following),
];
