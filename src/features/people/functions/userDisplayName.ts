import i18n from '@/core/i18n/i18n';
import { isMe } from '@/core/storage/signInKeys';

export interface NamedUser {
  id?: string | null;
  /** The account. Only stored rows have it, so only they are known to be the person's own. */
  original_id?: string | null;
  name?: string | null;
  /** What the person calls this friend. */
  nick_name?: string | null;
  /** The name in the person's phone book. */
  contact_name?: string | null;
  /** False for somebody who takes part under another name. */
  is_default?: boolean | null;
  acc_type?: string | null;
}

export interface NamedProfile {
  user?: NamedUser | null;
  friendship?: { nickname?: string | null } | null;
}

function getMyName({ name }: NamedUser, replyContext?: boolean) {
  if (replyContext === undefined) return name || i18n.t('title_app_user_name');
  return i18n.t(replyContext ? 'title_chat_reply_myself' : 'title_chat_my_name');
}

/**
 * What a user is called everywhere in the app. `replyContext` is for lines of a chat, where the person's own name gives
 * way to "Me", or "Reply to Me".
 */
export function getUserDisplayName(
  user: NamedUser | null | undefined,
  nickname?: string | null,
  replyContext?: boolean,
): string {
  if (!user?.id) return i18n.t('title_app_user_name');
  if (isMe(user.original_id)) return getMyName(user, replyContext);
  // The names that friends go by would give away who is behind the other one.
  if (user.is_default === false) return user.name || i18n.t('title_app_user_name');
  return (
    nickname ||
    user.nick_name ||
    user.contact_name ||
    user.name ||
    i18n.t(user.acc_type === 'anonymous' ? 'Anonymous' : 'title_app_user_name_deleted')
  );
}

export const getFriendshipName = (profile: NamedProfile | null | undefined) =>
  getUserDisplayName(profile?.user, profile?.friendship?.nickname);

/** The name by which a stored profile is searched and sorted; empty when nothing is known. */
export function getUserNameByProfile({ user, friendship }: NamedProfile): string {
  if (isMe(user?.id)) return user?.name ?? '';
  return friendship?.nickname || user?.contact_name || user?.name || '';
}
