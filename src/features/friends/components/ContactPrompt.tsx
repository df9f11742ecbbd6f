import { useTranslation } from '@/core/i18n/useTranslation';
import { contacts } from '@/core/platform/contacts';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { Invitation } from '@/core/ui/empty/Invitation';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { SEARCH_TAB } from '../constants/searchTab';
import { openPeopleSearch } from '../data/openPeopleSearch';

const openSearch = () => openPeopleSearch(SEARCH_TAB.FRIENDS);

/** In place of the contact book, until it may be read. Most browsers have none, so there is nothing to allow. */
export function ContactPrompt({ onPress }: { onPress?: () => void }) {
  const { t } = useTranslation();
  const offer = contacts.available
    ? { text: t('title_connect_with_friend'), button: t('title_sync_phonebook'), onPress }
    : { text: t('title_contacts_not_here'), button: t('title_app_search'), onPress: openSearch };
  return (
    <Invitation {...offer}>
      <emptyPictures.loyalCustomers />
    </Invitation>
  );
}

/** In place of a contact book that is empty, or of a search's results. */
export const NoContacts = () => (contacts.available ? <EmptyScreen /> : <ContactPrompt />);
