import { rolePriority } from '../constants/groupTypes';

/** A group's avatar shows at most this many members. */
const FACES = 4;

const rankOf = (role: string | null | undefined) => {
  const place = rolePriority.indexOf(role ?? '');
  return place < 0 ? rolePriority.length : place;
};

/** The members shown in the group's avatar, owner and admins first. */
export const getPictureMembers = <Member extends { is_active?: boolean | null; role?: string | null }>(
  members: readonly Member[],
): Member[] =>
  members
    .filter(member => member.is_active)
    .sort((a, b) => rankOf(a.role) - rankOf(b.role))
    .slice(0, FACES);

/** Splits the faces into an upper and a lower row of at most two. */
export function getAvatarRows<Face>(faces: readonly Face[]): [Face[], Face[]] {
  const above = faces.length < FACES ? 1 : 2;
  return [faces.slice(0, above), faces.slice(above, FACES)];
}

/** The size of each face as a fraction of the whole avatar. */
const SHARES = { two: 0.58, more: 0.45 };

export function getAvatarSize(faces: readonly unknown[], size: number, count = faces.length) {
  if (faces.length < 2) return size;
  return size * (count === 2 ? SHARES.two : SHARES.more);
}
