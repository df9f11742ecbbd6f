import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { replaceWith } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { connectSocket } from '@/core/network/socket/connection';
import { launchScreen } from '@/core/platform/launchScreen';
import { startMigration } from '@/core/storage/postMigrations';
import { store } from '@/core/store/store';
import { useAuthLoggedIn } from '@/core/store/useAuth';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { resetVariable } from '@/core/utils/globalVariable';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { updatePlatform } from '@/core/utils/platformInfo';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { fetchGeneral } from '@/features/shops/commerce/data/customerWorkers';
import { awaitAnswer, decideTarget } from './startUp';

/** Fetches the server's startup information. Resolves to undefined on failure. */
function askServer(): Promise<GeneralAnswer | undefined> {
  return new Promise(resolve => {
    const request = { device_id: getDeviceId(), device_name: getDeviceName() };
    store.dispatch(fetchGeneral({ request, callback: { onSuccess: resolve, onFailure: () => resolve(undefined) } }));
  });
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SPLASH]: NoParams;
  }
}

/** A plain screen in the brand colour, shown while the app decides which screen to open. */
export function SplashScreen() {
  const { color } = useTheme();
  const navigation = useNavigation();
  const { isLoggedIn, isAnonymousLoggedIn } = useAuthLoggedIn();

  useEffect(() => {
    if (!isLoggedIn && !isAnonymousLoggedIn) return;
    // The socket sends the device id, so wait until `updatePlatform` has loaded it.
    void updatePlatform().then(connectSocket);
    void fetchGroupList();
  }, [isLoggedIn, isAnonymousLoggedIn]);

  useEffect(() => {
    const findWay = async () => {
      const answer = await awaitAnswer(askServer());
      // A maintenance or required-update response has already replaced this screen.
      if (!navigation.isFocused()) return;
      const target = await decideTarget(answer);
      await Promise.all([startMigration(), i18n.ready]);
      if (target && navigation.isFocused()) navigation.dispatch(replaceWith(target));
    };
    closeModal(ModalName.SPLASH_NETWORK_ERROR);
    resetVariable();
    void findWay();
    // Hide the native splash as soon as the database is ready, without waiting for the server.
    void startMigration().then(() => setTimeout(launchScreen.hide, 100));
    return () => void setTimeout(launchScreen.hide, 1);
  }, [navigation]);

  return <View style={[globalStyles.fill, { backgroundColor: color.primary }]} />;
}
