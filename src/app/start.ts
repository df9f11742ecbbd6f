/**
 * Ties the core to the features, which it may not know. Runs once, before anything is drawn.
 */
import '@/core/storage/tables/schema';
import { LogBox } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { canGoBack, goBack } from '@/core/navigation/navigation';
import { registerFeatureWork } from '@/core/network/featureWork';
import { backButton } from '@/core/platform/backButton';
import { loadFonts } from '@/core/platform/fonts';
import { reachability } from '@/core/platform/reachability';
import { store } from '@/core/store/store';
import { ModalName } from '@/core/ui/modals/modalNames';
import { registerModals } from '@/core/ui/modals/modalRegistry';
import { registerBusinessThemes } from '@/core/ui/theme/useCustomTheme';
import { onAppLink } from '@/core/utils/actions/links';
import { onMediaSaved } from '@/core/utils/actions/saveFiles';
import { registerBusinessCurrency } from '@/core/utils/number';
import { ChangeLanguageModal } from '@/features/account/components/ChangeLanguageModal';
import { ConfirmPasswordModal } from '@/features/account/components/ConfirmPasswordModal';
import { UpdateReferralCodeModal } from '@/features/account/components/UpdateReferralCodeModal';
import { followOwnPhone } from '@/features/account/data/ownPhone';
import { startChat } from '@/features/chat/data/startChat';
import { registerChatMigrations } from '@/features/chat/data/store/fillColumns';
import { customThemeSelector } from '@/features/commerce/data/clientSlice';
import { registerFriendSocket } from '@/features/friends/data/friendEvents';
import { updateCameraRollPhotos } from '@/features/media/data/cameraRollSlice';
import { convertPhotoToFileSelectedModel } from '@/features/media/functions/selectedFile';
import { openSupportLink } from './openSupportLink';
import { SplashNetworkError } from './screens/SplashNetworkError';

// In development builds, warnings would lie over the tabs.
LogBox.ignoreAllLogs();
void loadFonts();
reachability.onReport(({ isInternetReachable }) => isInternetReachable && void i18n.loadMissingTexts());

registerModals({
  [ModalName.CHANGE_LANGUAGE_MODAL]: ChangeLanguageModal,
  [ModalName.CONFIRM_PASSWORD_MODAL]: ConfirmPasswordModal,
  [ModalName.UPDATE_REFERRAL_CODE_MODAL]: UpdateReferralCodeModal,
  [ModalName.SPLASH_NETWORK_ERROR]: SplashNetworkError,
});

registerFeatureWork({ getLoginState: () => store.getState().auth.loginState, registerFriendSocket });

followOwnPhone();
registerChatMigrations();
startChat();

registerBusinessCurrency(businessId => store.getState().wallet.currency[businessId]);
registerBusinessThemes({ get: id => customThemeSelector(id)(store.getState()), subscribe: store.subscribe });

onAppLink(openSupportLink);

onMediaSaved(entry => {
  store.dispatch(updateCameraRollPhotos({ photos: [entry] }));
  return convertPhotoToFileSelectedModel(entry);
});

// Asked last, after every screen's own handler: a browser would leave the page, where a phone goes back a screen.
backButton.onPress(() => {
  if (!canGoBack()) return false;
  goBack();
  return true;
});
