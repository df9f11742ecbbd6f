/*
 * Lists the phone's contacts under letter headings, with a search field above them. The typed text
 * goes to useSyncContact, and the contacts that come back pass through contactRows, which turns
 * them into letter rows and contact rows for one flat list. The route's action type changes the
 * title and nothing else here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { globalStyles } from '@/core/ui/globalStyles';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { ContactItemComponent } from '@/features/friends/components/ContactItemComponent';
import { NoContacts } from '@/features/friends/components/ContactPrompt';
import { useSyncContact } from '@/features/friends/hooks/useSyncContact';
import { AddMemberByPhoneAction } from '../constants/addMemberByPhoneAction';
import { contactRows } from '../functions/contactRows';

/**
 * Merges this screen's entry into the app-wide RouteParams, which is what types the result of
 * useRouteParams below. It has no effect at run time.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ADD_MEMBER_FROM_CONTACT]: {
      actionType?: AddMemberByPhoneAction;
      /** Isn't called: each row adds or invites its person by itself. */
      callback?: (person: { phone: string }) => void;
    };
  }
}

/** The contact book by first letters. */
export function AddMemberFromContactScreen() {
  const { t } = useTranslation();
  const { actionType } = useRouteParams(ScreenConstant.ADD_MEMBER_FROM_CONTACT);
  const [textSearch, setTextSearch] = useState('');
  const { contacts, isRead } = useSyncContact(textSearch);
  // The count stays undefined until the contacts are read, so that an unread book isn't taken for
  // a search with 0 results.
  useAnnouncedResults(textSearch, isRead ? contacts.length : undefined);
  const isForCustomers = actionType === AddMemberByPhoneAction.ADD_CUSTOMER_TO_BUSINESS;
  // The test for 'letter' tells the two row shapes apart in three places: the key, the item type
  // and the rendering. A third shape has to be handled in all of them. An empty list shows the
  // loading state until the contacts are read, and the prompt after that.
  return (
    <TitledScreen title={t(isForCustomers ? 'btn_customer_add_from_contact' : 'title_add_member_from_contact')}>
      <View style={styles.search}>
        <TextInputView
          isFirst
          placeholder={t('hint_add_member_from_contact_search')}
          value={textSearch}
          onTextChanged={setTextSearch}
        />
      </View>
      <View style={globalStyles.fill}>
        <MyList
          data={contactRows(contacts)}
          keyExtractor={row => ('letter' in row ? row.letter : row.contact.phone)}
          getItemType={row => ('letter' in row ? 'letter' : 'contact')}
          empty={isRead ? <NoContacts /> : <HomeLoading />}
          renderItem={({ item }) =>
            'letter' in item ? (
              <MyTextBold autolink={false} style={styles.letter}>
                {item.letter}
              </MyTextBold>
            ) : (
              <ContactItemComponent contactModel={item.contact} />
            )
          }
        />
      </View>
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  search: { paddingBottom: Spacing.xs },
  letter: { paddingHorizontal: Spacing.md, paddingTop: Spacing.sm, paddingBottom: Spacing.xxs },
});
