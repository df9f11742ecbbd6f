/*
 * Returns the action for a press on the friends tab. It either opens the tab at once or first
 * shows a question whose two buttons both lead there.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { contacts } from '@/core/platform/contacts';
import { showAlertDialog } from '@/core/utils/feedback';
import {
  getIsFirstRequestContactPermission,
  setIsFirstRequestContactPermission,
} from '@/features/friends/data/contactPermission';
import { useReadContactPermission } from '@/features/friends/hooks/useReadContactPermission';

const openFriends = () => navigate(ScreenConstant.FRIEND_SEARCH_SCREEN);

/** The first press offers to find friends in the contacts, if the device has any. The tab opens either way. */
export function useFriendsTabPress() {
  const { t } = useTranslation();
  const { isGranted, requestPermission } = useReadContactPermission();

  return () => {
    // One reason is enough to skip the question: access is already granted, the device has no
    // contacts to offer, or the question was shown before. A device without contacts leaves the
    // flag untouched.
    if (isGranted || !contacts.available || !getIsFirstRequestContactPermission()) {
      openFriends();
      return;
    }
    showAlertDialog({
      title: t('title_contact_accept_sync_phone_book'),
      message: t('title_contact_accept_sync_phone_book_des'),
      buttons: [
        { text: t('title_contact_denied'), style: 'cancel', onPress: openFriends },
        { text: t('title_contact_accept'), onPress: () => void requestPermission().finally(openFriends) },
      ],
    });
    // Cleared once the question is shown, whatever the answer, so a refusal isn't followed by the
    // same question at the next press.
    setIsFirstRequestContactPermission(false);
  };
}
