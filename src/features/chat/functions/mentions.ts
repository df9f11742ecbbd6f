import type { MarkupText } from '@/core/i18n/format';
import { INVISIBLE, markup, plainText } from '@/core/utils/markup';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';
import { literally } from './searchHits';

interface Member {
  member_id?: string | null;
  user?: NamedUser | null;
}

/**
 * Turns mentions into the markup that `MyText` renders as a link. They are written as people type them, so `plainText`
 * may have changed them. Names are escaped, so they can't act as a pattern or as markup.
 */
function linkMentions(
  text: MarkupText,
  members: readonly Member[],
  isMentioned: (member: Member) => boolean,
  writtenAs: (member: Member) => (string | null | undefined)[],
): MarkupText {
  const byName = new Map(
    members
      .filter(isMentioned)
      .flatMap(member =>
        writtenAs(member).flatMap(name => (name ? [[plainText(name) as string, member] as const] : [])),
      ),
  );
  if (byName.size === 0) return text;
  // Longer names come first, because "@Ann " also stands inside "@Ann Lee ".
  const names = [...byName.keys()].sort((a, b) => b.length - a.length);
  return text.replace(
    new RegExp(`@${INVISIBLE}?(${names.map(literally).join('|')})(?:\\s|$)`, 'g'),
    (_, name: string) => {
      const user = byName.get(name)?.user;
      return markup`@${plainText(getUserDisplayName(user))}(${plainText(user?.id)}) `;
    },
  ) as MarkupText;
}

/** For messages, where a mention is "@" and the account's name. Other apps write the display name. */
export const getMentionText = (
  text: MarkupText,
  members: readonly Member[],
  mentions: readonly string[] | null | undefined,
): MarkupText =>
  linkMentions(
    text,
    members,
    ({ member_id }) => !!member_id && !!mentions?.includes(member_id),
    ({ user }) => [getUserDisplayName(user), user?.name],
  );

/** For comments on posts, where a mention is "@" and the user id. */
export const getMentionTextBlog = (
  text: MarkupText,
  members: readonly Member[],
  taggedUserIds: readonly string[] | null | undefined,
): MarkupText =>
  linkMentions(
    text,
    members,
    ({ user }) => !!user?.id && !!taggedUserIds?.includes(user.id),
    ({ user }) => [user?.id],
  );

/** Replaces the mentioned names by member ids before a comment is sent. */
export const handleConvertComment = (text: string, _members: unknown, mentioned: readonly Member[]): string =>
  mentioned.reduce((sent, { user, member_id }) => sent.replace(getUserDisplayName(user), () => member_id ?? ''), text);
