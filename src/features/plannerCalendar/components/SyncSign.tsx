import { StyleSheet } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useStore } from 'zustand';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spinner } from '@/core/ui/modals/Spinner';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { runningSyncs } from '@/features/planner/data/syncRange';

/** Most syncs are over before it can be seen. */
const entering = FadeIn.delay(400);

/** Turns over a month or a day while its items are on their way, which takes a while the first time. */
export function SyncSign() {
  const { color } = useTheme();
  const isSyncing = useStore(runningSyncs, running => running > 0);
  if (!isSyncing) return null;
  return (
    <Animated.View entering={entering} style={[styles.sign, { backgroundColor: color.background.primary }]}>
      <Spinner size="small" />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  sign: {
    position: 'absolute',
    top: normalize(10),
    alignSelf: 'center',
    width: normalize(36),
    height: normalize(36),
    borderRadius: normalize(18),
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
    ...globalStyles.center,
  },
});
