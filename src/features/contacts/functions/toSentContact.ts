type Field = string | null | undefined;

interface PhoneBookEntry {
  name?: Field;
  phone?: Field;
  avatar?: Field;
}

interface Friend {
  id: string;
  user?: { id?: Field; name?: Field; avatar?: Field; phone?: Field } | null;
}

/** What the two contact pickers hand on. */
export type PickedContact = PhoneBookEntry | Friend;

/** `content.contact` of a contact message and of a profile message. */
export type SentContact =
  | { name?: string; phone?: string; avatar?: string }
  | { id: string; user: { id: string; name?: string; avatar?: string; phone?: string } };

/** A picture from the phone book is a path on this device, which nobody else can load. */
const isOnServer = (avatar: string) => /^https?:\/\//i.test(avatar) || !/^\/|^[a-z][a-z\d+.-]*:/i.test(avatar);

const describe = ({ name, phone, avatar }: PhoneBookEntry) => ({
  name: name || undefined,
  phone: phone || undefined,
  avatar: avatar && isOnServer(avatar) ? avatar : undefined,
});

/**
 * Cuts a picked record down to name, picture and number. Every member of the chat receives and stores the message, and
 * a friend's record also holds their birthday, addresses, bank account and what the sender calls them.
 */
export function toSentContact(picked: PickedContact): SentContact {
  if (!('id' in picked)) return describe(picked);
  return { id: picked.id, user: { id: picked.user?.id || picked.id, ...describe(picked.user ?? {}) } };
}
