import { useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { progressDialogRef } from '@/core/utils/feedback';
import { useDismissKeyboard } from '@/core/utils/hooks/useDismissKeyboard';
import { globalStyles } from '../globalStyles';
import { ModalFrame } from './ModalFrame';
import { Spinner } from './Spinner';

const stay = () => {};

/**
 * The loading overlay. Mounted once; `showLoading` and `hideLoading` drive it. It is a modal itself, so it also covers the
 * dialogs that are open, and an alert that is raised meanwhile can be answered.
 */
export function ProgressDialog() {
  const { t } = useTranslation();
  const [isShown, setIsShown] = useState(false);
  useImperativeHandle(progressDialogRef, () => ({ show: () => setIsShown(true), hide: () => setIsShown(false) }), []);
  useDismissKeyboard(isShown);
  return (
    isShown && (
      <ModalFrame label={t('label_app_loading')} onClose={stay}>
        <View aria-busy style={styles.container}>
          <Spinner />
        </View>
      </ModalFrame>
    )
  );
}

export const styles = StyleSheet.create({
  container: { ...globalStyles.absoluteFill, ...globalStyles.center, backgroundColor: 'rgba(0,0,0,.3)' },
});
