import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getAcceptLocation } from '@/core/storage/settings';
import { getCurrentLocation } from '@/core/utils/actions/location';
import { isGrantedLocationPermission, requestLocationPermission } from '@/core/utils/actions/permissions';
import { updateUserLocation } from '@/core/utils/actions/useUpdateLocation';
import { showAlertDialog } from '@/core/utils/feedback';
import { saveLocationConsent } from './locationConsent';

const open = () => navigate(ScreenConstant.FIND_MEMBER_NEAR_ME_SCREEN, {});

async function sharePosition() {
  await saveLocationConsent(true);
  const position = await getCurrentLocation();
  if (position) await updateUserLocation(position);
}

const ask = (title: string, message: string, accept: () => void) =>
  showAlertDialog({
    title,
    message,
    buttons: [
      { text: i18n.t('title_contact_denied'), style: 'cancel' },
      { text: i18n.t('title_contact_accept'), onPress: accept },
    ],
  });

/**
 * Shows who is around, once the person has agreed that others see their position, too. Whoever has stopped sharing it
 * is asked again here.
 */
export async function openPeopleNearby(): Promise<void> {
  if (!(await isGrantedLocationPermission())) {
    ask(i18n.t('title_warning'), i18n.t('title_request_location_des'), () => {
      // The screen reads the position at once, so the answer comes first.
      void requestLocationPermission(true, true, isGranted => isGranted && open());
    });
  } else if (getAcceptLocation()) open();
  else {
    ask(i18n.t('title_accept_use_location'), i18n.t('title_accept_use_location_des'), () => {
      void sharePosition().catch(() => {});
      open();
    });
  }
}
