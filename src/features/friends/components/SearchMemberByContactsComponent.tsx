/*
 * Shows people from the contact book, either as a short preview among other results or as a full
 * page. The hook supplies the contacts for the text along with the state of the permission, and
 * that state decides between a prompt, a loading screen and the rows.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '@/core/ui/globalStyles';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MySection } from '@/core/ui/rows/MySection';
import { normalize } from '@/core/ui/sizes';
import { LoadingScreenType } from '../constants/loadingScreenType';
import { SEARCH_TAB } from '../constants/searchTab';
import { useContactBook } from '../hooks/useContactBook';
import { ContactItemComponent } from './ContactItemComponent';
import { ContactList } from './ContactList';
import { ContactPrompt } from './ContactPrompt';
import { LoadingScreen } from './LoadingScreen';
import { PREVIEW_COUNT, ViewMoreLink } from './ViewMoreLink';

interface ContactsProps {
  textSearch?: string;
  /** Shows the first few, and a link to all. */
  needShowMore?: boolean;
  /** Puts a title above the list. */
  needShowLabel?: boolean;
}

/** The people of the contact book who aren't friends yet, to add or to invite. */
export function SearchMemberByContactsComponent({
  textSearch = '',
  needShowMore,
  needShowLabel = true,
}: ContactsProps) {
  const { t } = useTranslation();
  const { contacts, isGranted, requestPermission, isWaiting } = useContactBook(textSearch);
  // Only a page without a title passes its text on to be announced; among other results the text
  // is empty. The number stays undefined until permission is given and the wait is over, so that
  // an early 0 isn't taken for a result.
  useAnnouncedResults(needShowLabel ? '' : textSearch, isGranted && !isWaiting ? contacts.length : undefined);
  // Among other results. A page of its own says that there are none.
  if (contacts.length === 0 && textSearch && needShowLabel) return null;

  // The permission is checked first, then the wait, and only then is the list believed. With a
  // preview count of 3, five contacts give three rows and the link, while exactly three give no
  // link.
  function renderList() {
    if (!isGranted) return <ContactPrompt onPress={() => void requestPermission()} />;
    if (isWaiting) return <LoadingScreen type={LoadingScreenType.CONTACT} />;
    if (!needShowMore) return <ContactList contacts={contacts} textSearch={textSearch} />;
    return (
      <>
        {contacts.slice(0, PREVIEW_COUNT).map(contact => (
          <ContactItemComponent key={contact.phone} contactModel={contact} textSearch={textSearch} />
        ))}
        {contacts.length > PREVIEW_COUNT && <ViewMoreLink tabId={SEARCH_TAB.CONTACTS} />}
      </>
    );
  }
  // Only the full page fills the space. A preview keeps its own height, so that other results can
  // follow it.
  return (
    <View style={!needShowMore && globalStyles.fill}>
      <MyDivider />
      {needShowLabel && <MySection primaryText={t('title_search_friend_phone_book')} style={styles.label} />}
      {renderList()}
    </View>
  );
}

const styles = StyleSheet.create({ label: { minHeight: normalize(34) } });
