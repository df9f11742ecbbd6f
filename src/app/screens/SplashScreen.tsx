import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { connectSocket } from '@/core/network/socket/connection';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure } from '@/core/network/failure';
import type { GeneralAnswer } from '@/core/network/answers/general';
import type { ScreenName } from '@/core/navigation/screenConstant';
import { launchScreen } from '@/core/platform/launchScreen';
import { startMigration, waitForMigration } from '@/core/storage/postMigrations';
import { store } from '@/core/store/store';
import { closeModal } from '@/core/ui/feedback';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalName } from '@/core/ui/modals/modalNames';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { resetVariable } from '@/core/utils/globalVariable';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { updatePlatform } from '@/core/utils/platformInfo';
import { useAuthLoggedIn } from '@/features/account/hooks/useAuth';
import { fetchGroupList } from '@/features/chat/data/fetchGroups';
import { fetchGeneral } from '@/features/commerce/data/customerWorkers';
import { decideTarget } from './startUp';

/** The server's word about this installation; nothing when it can't be had. */
function askServer(): Promise<GeneralAnswer | undefined> {
  return new Promise(resolve => {
    const onFailure = (error: unknown) => {
      const { code } = asFailure(error);
      // The maintenance or the update screen stands there already.
      const isTakenOver = code === ResponseCode.MAINTENANCE || code === ResponseCode.REQUIRE_UPDATE;
      if (!isTakenOver) resolve(undefined);
    };
    const request = { device_id: getDeviceId(), device_name: getDeviceName() };
    store.dispatch(fetchGeneral({ request, callback: { onSuccess: resolve, onFailure } }));
  });
}

/** The app's colour while it decides where to begin. */
export function SplashScreen() {
  const { color } = useTheme();
  const navigation = useNavigation();
  const { isLoggedIn, isAnonymousLoggedIn } = useAuthLoggedIn();

  useEffect(() => {
    if (!isLoggedIn && !isAnonymousLoggedIn) return;
    // The connection tells the server the device's id, which takes a moment to be known.
    void updatePlatform().then(connectSocket);
    void fetchGroupList();
  }, [isLoggedIn, isAnonymousLoggedIn]);

  useEffect(() => {
    const goTo = async (target: ScreenName) => {
      await Promise.all([waitForMigration(), i18n.ready]);
      if (navigation.isFocused()) navigation.dispatch(StackActions.replace(target));
      setTimeout(launchScreen.hide, 100);
    };
    closeModal(ModalName.SPLASH_NETWORK_ERROR);
    resetVariable();
    void askServer()
      .then(decideTarget)
      .then(target => target && goTo(target));
    // The launch picture gives way to this view as soon as the database is ready, whatever the server does.
    void startMigration().then(() => setTimeout(launchScreen.hide, 100));
    return () => void setTimeout(launchScreen.hide, 1);
  }, [navigation]);

  return <View style={[globalStyles.fill, { backgroundColor: color.primary }]} />;
}
