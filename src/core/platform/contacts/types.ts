export interface Contact {
  displayName?: string;
  givenName?: string;
  familyName?: string;
  /** Address of the small picture. */
  thumbnailPath?: string;
  phoneNumbers: { label: string; number: string }[];
}

export interface NewContact {
  displayName?: string;
  givenName?: string;
  familyName?: string;
  company?: string;
  jobTitle?: string;
  phoneNumbers?: { label: string; number: string }[];
  emailAddresses?: { label: string; email: string }[];
}

/** The device's contact book. */
export interface Contacts {
  /** Whether the book can be read here, permission apart. */
  readonly available: boolean;
  /** Everybody in the book, without large pictures; empty when unavailable. In a browser the person chooses whom to show. */
  readAll(): Promise<Contact[]>;
  /** The book's own form for a new contact, filled in. Fails when the device has none. */
  openNewContactForm(contact: NewContact): Promise<void>;
}
