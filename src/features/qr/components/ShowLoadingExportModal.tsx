/*
 * Shows a waiting card while the server prepares an export of QR codes. When the modal becomes
 * visible, an effect dispatches the export action with the modal's own props as the request. The
 * callbacks in that action then close the modal, after an error message if the export failed. The
 * user's own attempts to close it have no effect.
 */
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Rect } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import type { QrExport } from '@/core/network/services/businessRequests';
import { useAppDispatch } from '@/core/store/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalFrame } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { Scene } from '@/core/ui/pictures/Scene';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { exportListTemplateQr } from '@/features/shops/business/data/businessActions';

/**
 * Adds this modal's props to the registry's ModalProps type by declaration merging. The key has to
 * match the name under which the modal is opened, or the types no longer describe it.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ExportQrLoadingModal: QrExport;
  }
}

const PICTURE = normalize(150);

const close = () => closeModal(ModalName.EXPORT_QR_LOADING_MODAL);
/**
 * The frame requires a close handler, and this one does nothing. Both callbacks therefore have to
 * close the modal, or the user would be stuck behind it.
 */
const stayOpen = () => {};

/**
 * asFailure turns whatever was thrown into something with a message to show.
 */
function onFailure(error: unknown) {
  showError(asFailure(error).message);
  close();
}

/** Has the server put a business's QR codes on a print template. Only the response closes it. */
export function ShowLoadingExportModal({ visible, items, business_id, template_id }: QrExport & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const dispatch = useAppDispatch();

  // An effect event reads the latest props when it runs without being a dependency of the effect.
  // Listing items there instead could send the export again whenever a render passes a new array.
  const start = useEffectEvent(() => {
    // The app has no screen yet that shows the exported file.
    const callback = { onSuccess: close, onFailure };
    dispatch(exportListTemplateQr({ request: { items, business_id, template_id }, callback }));
  });
  // Runs when visible changes: one request for each opening, none while hidden. Items that change
  // while the modal is open are not sent until it is opened again.
  useEffect(() => {
    if (visible) start();
  }, [visible]);

  return (
    <ModalFrame visible={visible} onClose={stayOpen} label={t('title_export_qr_modal_loading_file')}>
      <View style={styles.ground}>
        <View style={styles.card}>
          <View style={styles.picture}>
            <Scene width={PICTURE}>
              {({ brand }) => <Rect x={62} y={30} width={76} height={90} rx={8} fill={brand} />}
            </Scene>
            <ActivityIndicator
              aria-label={t('label_app_loading')}
              color="white"
              size={normalize(40)}
              style={StyleSheet.absoluteFill}
            />
          </View>
          <MyTextMedium style={{ color: color.primary }}>{t('title_export_qr_modal_loading_file')}</MyTextMedium>
          <MyTextXsGray>{t('title_export_qr_modal_loading_waiting')}</MyTextXsGray>
        </View>
      </View>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  ground: { ...globalStyles.fill, ...globalStyles.center, backgroundColor: 'rgba(0,0,0,0.3)' },
  card: {
    ...globalStyles.center,
    gap: Spacing.xs,
    width: '90%',
    height: normalize(270),
    borderRadius: normalize(10),
    backgroundColor: 'white',
  },
  picture: { ...globalStyles.center, width: PICTURE, height: PICTURE },
});
