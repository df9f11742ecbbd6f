import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { connectSocket } from '@/core/network/socket/connection';
import { launchScreen } from '@/core/platform/launchScreen';
import { startMigration } from '@/core/storage/postMigrations';
import { store } from '@/core/store/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { resetVariable } from '@/core/utils/globalVariable';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { updatePlatform } from '@/core/utils/platformInfo';
import { useAuthLoggedIn } from '@/features/account/hooks/useAuth';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { fetchGeneral } from '@/features/commerce/data/customerWorkers';
import { awaitAnswer, decideTarget } from './startUp';

/** The server's word about this installation; nothing when it can't be had. */
function askServer(): Promise<GeneralAnswer | undefined> {
  return new Promise(resolve => {
    const request = { device_id: getDeviceId(), device_name: getDeviceName() };
    store.dispatch(fetchGeneral({ request, callback: { onSuccess: resolve, onFailure: () => resolve(undefined) } }));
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
    const findWay = async () => {
      const answer = await awaitAnswer(askServer());
      // A server under maintenance, or one that wants a newer app, has had its own screen opened.
      if (!navigation.isFocused()) return;
      const target = await decideTarget(answer);
      await Promise.all([startMigration(), i18n.ready]);
      if (target && navigation.isFocused()) navigation.dispatch(StackActions.replace(target));
    };
    closeModal(ModalName.SPLASH_NETWORK_ERROR);
    resetVariable();
    void findWay();
    // The launch picture gives way to this view as soon as the database is ready, whatever the server does.
    void startMigration().then(() => setTimeout(launchScreen.hide, 100));
    return () => void setTimeout(launchScreen.hide, 1);
  }, [navigation]);

  return <View style={[globalStyles.fill, { backgroundColor: color.primary }]} />;
}
