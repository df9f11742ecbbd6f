import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { NoContacts } from '@/features/friends/components/ContactPrompt';
import { getContactName, type PhoneContact } from '@/features/friends/functions/phoneContacts';
import { useSyncContact } from '@/features/friends/hooks/useSyncContact';
import { ContactPicker, type ContactPickerParams } from '../components/ContactPicker';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SEND_BUSINESS_CARD_SCREEN]: ContactPickerParams;
  }
}

const lookOf = (contact: PhoneContact) => ({
  key: contact.phone,
  name: getContactName(contact),
  phone: contact.phone,
  avatar: contact.avatar || contact.user?.avatar,
});

/** Picks entries of the phone's contact book to send into a chat. */
export function SendBusinessCardScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.SEND_BUSINESS_CARD_SCREEN, 'submitContact');
  const [textSearch, setTextSearch] = useState('');
  const { contacts, isRead } = useSyncContact(textSearch);
  return (
    params && (
      <ContactPicker
        title={t('title_send_business_card_screen')}
        items={isRead ? contacts : undefined}
        lookOf={lookOf}
        onSearch={setTextSearch}
        submitContact={params.submitContact}
        empty={<NoContacts />}
      />
    )
  );
}
