import { upsert, type Operation } from '@/core/storage/database/operations';
import { utcToTimestamp } from '@/core/storage/database/rows';
import { codecOf } from '@/core/storage/database/tableCodec';
import { categorySchema, eventGroupSchema } from '@/core/storage/tables/posts';
import { sanitizeText } from '@/core/utils/text';

interface Dated {
  id: string;
  created_at?: string | number | Date | null;
}

export interface PostInput extends Dated {
  title?: string | null;
  category?: { id?: string | null } | null;
  [field: string]: unknown;
}

export interface CategoryInput extends Dated {
  [field: string]: unknown;
}

/** `created_at` comes from the server, in UTC. A new row without one gets the current time. */
function date(draft: { created_at: number }, { created_at }: Dated, isNew: boolean) {
  if (created_at || isNew) draft.created_at = utcToTimestamp(created_at || undefined);
}

function stamp(draft: { updated_at: number }) {
  draft.updated_at = utcToTimestamp();
}

const skip = ['created_at', 'updated_at'];

/** The database operation that stores group posts. */
export const storePosts = (posts: readonly PostInput[]): Operation =>
  upsert(eventGroupSchema, posts, {
    skip: [...skip, 'search_origin_event'],
    stamp,
    derive(draft, post, stored) {
      date(draft, post, !stored);
      if (post.category?.id) draft.category_id = post.category.id;
      if (post.title) draft.search_origin_event = sanitizeText(post.title);
    },
  });

/** Like `storePosts`, but creates no row. Votes are liked and commented on like posts, and must stay out of the feed. */
export const updateStoredPost =
  (post: PostInput): Operation =>
  async (transaction, newId) => {
    const stored = await transaction.read(codecOf(eventGroupSchema), [post.id]);
    if (stored.length > 0) await storePosts([post])(transaction, newId);
  };

/** The database operation that stores categories of posts. */
export const storeCategories = (categories: readonly CategoryInput[]): Operation =>
  upsert(categorySchema, categories, {
    skip,
    stamp,
    derive: (draft, category, stored) => date(draft, category, !stored),
  });
