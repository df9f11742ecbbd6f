export interface Contact {
  displayName?: string;
  givenName?: string;
  familyName?: string;
  /** URI of the thumbnail. */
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
  /** Whether this platform can read contacts, regardless of permission. */
  readonly available: boolean;
  /** All contacts, without full-size photos; empty when unavailable. In a browser, only those the user selects. */
  readAll(): Promise<Contact[]>;
  /** Opens the system's new-contact form, prefilled. Rejects if the device has none. */
  openNewContactForm(contact: NewContact): Promise<void>;
}
