/*
 * Tells in a modal that a product has no QR code yet, above a grey code with a symbol in its
 * middle. The answer of useAdmin decides what is offered: a manager gets a plus button that leads
 * to the scan screen and a text to match, anybody else an icon that does nothing and a different
 * text. The modal is closed by its name in the registry, so no open state is kept here.
 */
import Plus from 'lucide-react-native/icons/plus';
import Unlink from 'lucide-react-native/icons/unlink';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySecondaryBottomButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { QrCode } from '@/core/ui/images/QrCode';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { ChangeQrType } from '../constants/changeQrType';

/**
 * businessId is used twice, to find out whether the person is a manager and as a param of the scan
 * screen. productId is only passed on to that screen.
 */
interface MyQrCodeUnassignedProps {
  businessId?: string;
  productId?: string;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    QR_CODE_UNASSIGNED: MyQrCodeUnassignedProps;
  }
}

/**
 * Neither businessId nor productId goes into the grey code, so it looks the same for each product.
 */
const PLACEHOLDER_LINK = 'https://example.com';
const ICON = normalize(24);

const close = () => closeModal(ModalName.QR_CODE_UNASSIGNED);

/** For a product without a QR code. A manager can give it one. */
export function MyQrCodeUnassigned({
  visible,
  businessId,
  productId,
}: MyQrCodeUnassignedProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isManager = useAdmin(businessId);
  // Used as the visible heading and as the label of the modal, so both say the same.
  const title = t('title_qr_code_unassigned_product_title');

  // Closes the modal before navigating, so that it does not cover the scan screen. The type tells
  // that screen what the scan is for, and customData carries the product that is to get the code.
  const onAissignQr = () => {
    close();
    const type = ChangeQrType.ADMIN_CHANGE_PRODUCT_QR;
    navigate(ScreenConstant.SCAN_QRCODE_SCREEN, { type, businessId, customData: { productId } });
  };

  // The children of QrCode hold the symbol for its middle. Only the manager's version is a button,
  // with a label for screen readers because it shows nothing but an icon.
  const content = (
    <View style={styles.body}>
      <QrCode text={PLACEHOLDER_LINK} size={normalize(150)} quietZone={Spacing.xs} color="#858585">
        {isManager ? (
          <MyIconButton
            aria-label={t('title_scan_qrcode')}
            icon={<Plus size={ICON} color={color.primaryContrast} />}
            onPress={onAissignQr}
            style={[styles.middle, { backgroundColor: color.primary }]}
          />
        ) : (
          <View style={styles.middle}>
            <Unlink size={ICON} color={color.interface[60]} />
          </View>
        )}
      </QrCode>
      <MyTextBold role="heading" style={styles.text}>
        {title}
      </MyTextBold>
      <MyTextSm style={styles.text}>
        {t(isManager ? 'title_qr_code_unassigned_desc_admin' : 'title_qr_code_unassigned_desc_member')}
      </MyTextSm>
    </View>
  );
  // The modal's own onClose and the footer button share the same close, and neither changes
  // anything about the product.
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={content}
      componentFooter={<MySecondaryBottomButton title={t('btn_qr_code_popup_close')} onPress={close} />}
    />
  );
}

/**
 * The middle is twice the icon wide and high with a radius of one icon, so an icon of 24 sits in a
 * circle of 48. Its white ground is the default; the manager's button puts the primary colour
 * later in its style array, and the later style wins.
 */
const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: Spacing.xs, padding: Spacing.xsl },
  middle: { ...globalStyles.center, width: 2 * ICON, height: 2 * ICON, borderRadius: ICON, backgroundColor: 'white' },
  text: { textAlign: 'center' },
});
