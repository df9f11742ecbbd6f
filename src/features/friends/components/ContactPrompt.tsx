import { useTranslation } from '@/core/i18n/useTranslation';
import { Invitation } from '@/core/ui/empty/Invitation';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';

/** In place of the contact book, until it may be read. */
export function ContactPrompt({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Invitation text={t('title_connect_with_friend')} button={t('title_sync_phonebook')} onPress={onPress}>
      <emptyPictures.loyalCustomers />
    </Invitation>
  );
}
