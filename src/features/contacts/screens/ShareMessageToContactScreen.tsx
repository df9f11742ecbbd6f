/*
 * Shows the device's contacts under a fixed header, with a search field and a count above the
 * list. `ContactBook` picks one of three views: the permission prompt, the loading screen or the
 * searchable list. The typed text goes into `useContactBook`, and the contacts that come back
 * supply both the count in the section title and the rows.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MySection } from '@/core/ui/rows/MySection';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ContactList } from '@/features/friends/components/ContactList';
import { ContactPrompt } from '@/features/friends/components/ContactPrompt';
import { LoadingScreen } from '@/features/friends/components/LoadingScreen';
import { LoadingScreenType } from '@/features/friends/constants/loadingScreenType';
import { useContactBook } from '@/features/friends/hooks/useContactBook';
import { SearchContactComponent } from '../components/SearchContactComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SHARE_MESSAGE_TO_CONTACT]: NoParams;
  }
}

function ContactBook() {
  const { t } = useTranslation();
  const [textSearch, setTextSearch] = useState('');
  const { contacts, isGranted, requestPermission, isWaiting } = useContactBook(textSearch);
  // While the contacts are awaited, undefined is passed instead of a count, so a length of 0 isn't
  // taken for a finished search without results.
  useAnnouncedResults(textSearch, isWaiting ? undefined : contacts.length);
  // Permission is checked before waiting, so a person who hasn't granted access gets the prompt
  // and not the loading screen. Both early returns have to stay below the hooks, because React
  // needs the same hooks in the same order on each render.
  if (!isGranted) return <ContactPrompt onPress={() => void requestPermission()} />;
  if (isWaiting) return <LoadingScreen type={LoadingScreenType.CONTACT} />;
  return (
    <>
      <SearchContactComponent
        placeholder={t('hint_search_by_name_or_phone')}
        value={textSearch}
        onTextChanged={setTextSearch}
      />
      <MySection primaryText={t('title_share_message_contact').format(contacts.length)} />
      <ContactList contacts={contacts} textSearch={textSearch} />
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
