/*
 * Passes what is typed in the search field to the list of contacts below it. The text lives in
 * this screen because the field and the list are siblings, and the list does the searching and
 * draws the rows. Its own label is turned off, as the screen has a title.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { SearchMemberByContactsComponent } from '@/features/friends/components/SearchMemberByContactsComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CONTACT_SCREEN]: NoParams;
  }
}

/** The contact book, to add friends from or to invite somebody. */
export function ContactScreen() {
  const { t } = useTranslation();
  const [textSearch, setTextSearch] = useState('');
  return (
    <TitledScreen title={t('title_friend_add_by_contact')}>
      <MySearch placeholder={t('hint_friend_search_contact')} onTextChange={setTextSearch} />
      <SearchMemberByContactsComponent textSearch={textSearch} needShowLabel={false} />
    </TitledScreen>
  );
}
