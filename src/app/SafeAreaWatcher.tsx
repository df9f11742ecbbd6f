import { useEffect } from 'react';
import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';
import { navigationBar } from '@/core/platform/navigationBar';
import { globalVariable } from '@/core/utils/globalVariable';

async function rememberInsets({ top, bottom }: EdgeInsets) {
  try {
    console.debug('CheckNavigationBar', await navigationBar.getNavigationBarInfo());
    if (top > 0) globalVariable.insets.top = top;
    if (bottom > 0) globalVariable.insets.bottom = bottom;
  } catch (error) {
    console.debug('CheckNavigationBar: not known', error);
  }
}

/**
 * Stores the insets that dialogs and sheets must leave free: every version of Android draws this app behind its bars.
 * Renders nothing.
 */
export function SafeAreaWatcher() {
  const insets = useSafeAreaInsets();
  useEffect(() => void rememberInsets(insets), [insets]);
  return null;
}
