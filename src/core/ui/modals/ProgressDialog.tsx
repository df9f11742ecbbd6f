import { useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { progressDialogRef } from '@/core/utils/feedback';
import { useDisableBackHandler } from '@/core/utils/hooks/useDisableBackHandler';
import { useDismissKeyboard } from '@/core/utils/hooks/useDismissKeyboard';
import { globalStyles } from '../globalStyles';
import { Spinner } from './Spinner';
import { useHeldKeys } from './useHeldKeys';

/** The loading overlay. Mounted once, above the screens; `showLoading` and `hideLoading` drive it. */
export function ProgressDialog() {
  const [isShown, setIsShown] = useState(false);
  useImperativeHandle(progressDialogRef, () => ({ show: () => setIsShown(true), hide: () => setIsShown(false) }), []);
  useDisableBackHandler(isShown);
  useDismissKeyboard(isShown);
  useHeldKeys(isShown);
  return (
    isShown && (
      <View aria-busy style={styles.container}>
        <Spinner />
      </View>
    )
  );
}

export const styles = StyleSheet.create({
  container: { ...globalStyles.absoluteFill, ...globalStyles.center, backgroundColor: 'rgba(0,0,0,.3)' },
});
