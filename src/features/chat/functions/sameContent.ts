import type { MessageContent } from '@/core/network/answers/messages';

/** A friend's profile is known by whose it is: each reader, also its sender, gets only what the friend shows them now. */
function comparableContact(contact: unknown) {
  const id = (contact as { user?: { id?: string } } | null | undefined)?.user?.id;
  return id ? { user: { id } } : contact;
}

/** The parts of a message's content that a person chose. Link previews and file details are the server's to change. */
export function comparableContent(content: MessageContent | null | undefined) {
  const { message, title, quoteId, files, contact, location, data } = content ?? {};
  return {
    // Must be equal. A missing part is an empty text here, so that "Hi" doesn't match "Hi" with a quote.
    exact: JSON.stringify([
      String(message ?? '').trim(),
      String(title ?? '').trim(),
      String(quoteId || ''),
      Array.isArray(files) ? files.map(({ url }) => url) : [],
    ]),
    attached: { contact: comparableContact(contact), location, data },
  };
}

export type ComparableContent = ReturnType<typeof comparableContent>;

/** A server may add fields, drop empty ones (also 0 and false), trim texts and turn numbers into texts. */
function isContainedIn(posted: unknown, stored: unknown): boolean {
  if (posted === null || posted === undefined) return true;
  if (!posted && (stored === null || stored === undefined)) return true;
  if (typeof posted !== 'object') return String(posted).trim() === String(stored ?? '').trim();
  return Object.entries(posted).every(([field, value]) => isContainedIn(value, Object(stored)[field]));
}

/** Whether `stored` is what a server could have made of `posted`. */
export const isSameContent = (posted: ComparableContent, stored: ComparableContent) =>
  posted.exact === stored.exact && isContainedIn(posted.attached, stored.attached);
