/*
 * Follows the phone in the signed-in person's stored profile and offers it through
 * registerOwnPhone, where the number in the store's profile comes first and this one fills in when
 * that is empty.
 */
import { eq } from 'drizzle-orm';
import type { Subscription } from 'rxjs';
import { registerOwnPhone } from '@/core/i18n/ownPhone';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { store } from '@/core/store/store';

/** Keeps the person's own number at hand: fields for numbers start with its country. */
export function followOwnPhone() {
  let owner: string | undefined;
  let phone: string | null | undefined;
  let reading: Subscription | undefined;

  const follow = () => {
    const { uid } = store.getState().auth;
    // The store calls this after every dispatch, so an unchanged uid must not open the query
    // again.
    if (uid === owner) return;
    owner = uid;
    // Cleared at once, or the last person's number would be offered until the new query answers.
    phone = undefined;
    reading?.unsubscribe();
    if (!uid) return;
    const profile = database.query(profileSchema, eq(profileSchema.id, uid));
    reading = profile.observe().subscribe({
      next: ([own]) => (phone = own?.phone),
      error: (error: unknown) => console.debug('CheckAccount: the own number is not followed', error),
    });
  };

  registerOwnPhone(() => store.getState().profile.profile?.phone || phone);
  store.subscribe(follow);
  follow();
}
