import { plainText } from '@/core/utils/markup';
import { getUserDisplayName, type NamedUser } from '@/features/friends/functions/userDisplayName';
import { literally } from './searchHits';

interface Member {
  member_id?: string | null;
  user?: NamedUser | null;
}

/**
 * Turns mentions into the form that `MyText` draws as a link to the person. Names are no patterns, and nothing in them
 * has a meaning in what they are put into.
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

/** For messages, which name people as they are called. */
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

/** For comments on posts, which name people by their ids. */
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

/** A comment as it is sent. */
export const handleConvertComment = (text: string, _members: unknown, mentioned: readonly Member[]): string =>
  mentioned.reduce((sent, { user, member_id }) => sent.replace(getUserDisplayName(user), () => member_id ?? ''), text);
