import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationBar } from '@/core/platform/navigationBar';
import { globalVariable } from '@/core/utils/globalVariable';
import { getAndroidVersion } from '@/core/utils/platformInfo';

/** From this version on, Android draws the app behind its navigation bar. */
const EDGE_TO_EDGE = 35;

async function rememberBottomInset(bottom: number) {
  try {
    console.debug('CheckNavigationBar', await navigationBar.getNavigationBarInfo());
    if (bottom > 0 && (await getAndroidVersion()) >= EDGE_TO_EDGE) globalVariable.insets.bottom = bottom;
  } catch (error) {
    console.debug('CheckNavigationBar: not known', error);
  }
}

/** Stores the bottom inset that dialogs and sheets must leave free. Renders nothing. */
export function SafeAreaWatcher() {
  const { bottom } = useSafeAreaInsets();
  useEffect(() => void rememberBottomInset(bottom), [bottom]);
  return null;
}
