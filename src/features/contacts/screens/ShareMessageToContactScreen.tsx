import { useIsFocused } from '@react-navigation/native';
import type { FlashListRef } from '@shopify/flash-list';
import { useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { Invitation } from '@/core/ui/empty/Invitation';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainer, MySafeAreaView } from '@/core/ui/layout/containers';
import { AlphabetFastScroll } from '@/core/ui/lists/AlphabetFastScroll';
import { MyList } from '@/core/ui/lists/MyList';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { MySection } from '@/core/ui/rows/MySection';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { useIsForeground } from '@/core/utils/hooks/useIsForeground';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { ContactItemComponent } from '@/features/friends/components/ContactItemComponent';
import type { PhoneContact } from '@/features/friends/functions/phoneContacts';
import { useReadContactPermission } from '@/features/friends/hooks/useReadContactPermission';
import { useSyncContact } from '@/features/friends/hooks/useSyncContact';
import { SearchContactComponent } from '../components/SearchContactComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SHARE_MESSAGE_TO_CONTACT]: NoParams;
  }
}

const letterOf = ({ firstCharacter = '' }: PhoneContact) => firstCharacter.toUpperCase();
const showLetter = (data: string) => myEmitter.emit(EmitEventConstant.ALPHABET_POPUP, { data });

function ContactList({ contacts }: { contacts: PhoneContact[] }) {
  const list = useRef<FlashListRef<PhoneContact>>(null);
  const goToLetter = (letter: string) => {
    const index = contacts.findIndex(contact => letterOf(contact) === letter);
    if (index >= 0) void list.current?.scrollToIndex({ index, animated: true });
    showLetter(letter);
  };
  return (
    <MyContainer>
      <MyList
        ref={list}
        data={contacts}
        keyExtractor={({ phone }) => phone}
        renderItem={({ item }) =>
          item.user && isMe(item.user.id) ? null : <ContactItemComponent contactModel={item} hasShowAlphabetBar />
        }
        empty={<EmptyScreen />}
      />
      <AlphabetFastScroll
        sectionData={[...new Set(contacts.map(letterOf))].filter(Boolean)}
        onScrollToIndex={(_, letter) => goToLetter(letter)}
        onHidePopup={() => showLetter('')}
        style={{ top: 0 }}
      />
    </MyContainer>
  );
}

function ContactBook() {
  const { t } = useTranslation();
  const [textSearch, setTextSearch] = useState('');
  const { contacts, isRead, syncContact } = useSyncContact(textSearch);
  const { isGranted, checkGranted, requestPermission } = useReadContactPermission();
  const isFocused = useIsFocused();
  const isForeground = useIsForeground();

  // The permission may have been given in the system settings meanwhile.
  useWatchedEffect(() => !isGranted && isFocused && isForeground && checkGranted(), [isFocused, isForeground, isRead]);
  useWatchedEffect(() => isGranted && syncContact(), [isGranted, isFocused]);

  if (!isGranted) {
    return (
      <Invitation
        text={t('title_connect_with_friend')}
        button={t('title_sync_phonebook')}
        onPress={() => void requestPermission()}
      >
        <emptyPictures.loyalCustomers />
      </Invitation>
    );
  }
  if (!isRead) return <HomeLoading />;
  return (
    <>
      <SearchContactComponent
        placeholder={t('hint_search_by_name_or_phone')}
        value={textSearch}
        onTextChanged={setTextSearch}
      />
      <MySection primaryText={t('title_share_message_contact').format(contacts.length)} />
      <ContactList contacts={contacts} />
    </>
  );
}

/** The people of the contact book who aren't friends yet, to add or to invite. */
export function ShareMessageToContactScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_share_message_to_contact')} showTitleIcon={false} needShortenTitle={false} />
      <ContactBook />
    </MySafeAreaView>
  );
}
