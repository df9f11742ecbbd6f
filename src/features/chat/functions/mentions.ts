import { plainText } from '@/core/utils/markup';
import { getUserDisplayName, type NamedUser } from '@/features/friends/functions/userDisplayName';
import { literally } from './searchHits';

interface Member {
  member_id?: string | null;
  user?: NamedUser | null;
}

/**
 * Turns mentions into the markup that `MyText` renders as a link. Names are escaped, so they can't act as a pattern or
 * as markup.
 */
function linkMentions(
  text: string,
  members: readonly Member[],
  isMentioned: (member: Member) => boolean,
  writtenAs: (member: Member) => string,
): string {
  return members.filter(isMentioned).reduce((linked, member) => {
    const mention = new RegExp(`@${literally(writtenAs(member))}(?:\\s|$)`, 'g');
    return linked.replace(mention, () => `@${plainText(getUserDisplayName(member.user))}(${member.user?.id}) `);
  }, text);
}

/** For messages, where a mention is "@" and the display name. */
export const getMentionText = (
  text: string,
  members: readonly Member[],
  mentions: readonly string[] | null | undefined,
): string =>
  linkMentions(
    text,
    members,
    ({ member_id }) => !!member_id && !!mentions?.includes(member_id),
    ({ user }) => getUserDisplayName(user),
  );

/** For comments on posts, where a mention is "@" and the user id. */
export const getMentionTextBlog = (
  text: string,
  members: readonly Member[],
  taggedUserIds: readonly string[] | null | undefined,
): string =>
  linkMentions(
    text,
    members,
    ({ user }) => !!user?.id && !!taggedUserIds?.includes(user.id),
    ({ user }) => user?.id ?? '',
  );

/** Replaces the mentioned names by member ids before a comment is sent. */
export const handleConvertComment = (text: string, _members: unknown, mentioned: readonly Member[]): string =>
  mentioned.reduce((sent, { user, member_id }) => sent.replace(getUserDisplayName(user), () => member_id ?? ''), text);
