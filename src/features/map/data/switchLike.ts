import { changeOnce } from '@/core/network/createOnce';
import { personal } from '@/core/storage/personal';

interface Liked {
  is_like?: boolean | null;
}

interface LikeButton<Record extends Liked> {
  /** The id of the post or picture. */
  id: string;
  /** What the button shows. */
  isLiked: boolean;
  /** The server switches the like with each request. */
  send: () => Promise<Record>;
  /** Asks for the same without switching. */
  look: () => Promise<Record>;
}

/** What the newest press under way leads to. The button doesn't show it yet. */
const leadsTo = personal(new Map<string, boolean>());

/** Likes, or takes the like back, and resolves to what the server then says of the post or picture. */
export async function switchLike<Record extends Liked>({ id, isLiked, send, look }: LikeButton<Record>) {
  const wanted = !(leadsTo.get(id) ?? isLiked);
  leadsTo.set(id, wanted);
  try {
    const liked = await changeOnce({
      what: `like of ${id}: ${wanted}`,
      async send() {
        const record = await send();
        // A browser has sent the request twice, or another device had switched the like before.
        return record.is_like === !wanted ? await send() : record;
      },
      async find() {
        const record = await look();
        return !!record.is_like === wanted ? record : undefined;
      },
    });
    // An answer that doesn't say it has done what was asked.
    return { ...liked, is_like: liked.is_like ?? wanted };
  } finally {
    if (leadsTo.get(id) === wanted) leadsTo.delete(id);
  }
}
