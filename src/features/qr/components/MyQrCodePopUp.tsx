/*
 * Draws a link as a QR code in a modal, with actions below it. useQrValue finds the text of the
 * code, which is either made asynchronously or handed in with the model. The lock state of the
 * business then decides whether the code or a padlock is shown and whether the actions can be
 * used. Sharing and downloading both capture the view held by the picture ref, so the image
 * contains just what that box shows.
 */
import Copy from 'lucide-react-native/icons/copy';
import Download from 'lucide-react-native/icons/download';
import Lock from 'lucide-react-native/icons/lock';
import Pencil from 'lucide-react-native/icons/pencil';
import Share2 from 'lucide-react-native/icons/share-2';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { clipboard } from '@/core/platform/clipboard';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { globalStyles } from '@/core/ui/globalStyles';
import { QrCode } from '@/core/ui/images/QrCode';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeCall } from '@/core/utils/actions/links';
import { generateLink } from '@/core/utils/actions/makeLinks';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { getTimestampNow } from '@/core/utils/dates';
import { showSuccess } from '@/core/utils/feedback';
import { isBusinessQrLocked } from '@/features/shops/business/functions/businessState';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { useBusinessDetail } from '@/features/shops/business/hooks/useBusinessDetail';
import type { ChangeQrType, QrTarget } from '../constants/changeQrType';
import { downloadFromViewShot, shareFromViewShot } from '../data/viewShot';
import { QrAction, QrActionRow } from './QrAction';

interface QrCodeModel {
  /** Only `JOIN_KIOSK_CHAT`, whose link is made here, and `SERVER`, whose link is given, have a code. */
  type: DynamicLinkType;
  /**
   * Which fields matter depends on the type: gid and join_token go into a JOIN_KIOSK_CHAT link,
   * while dynamicLink is the finished link of SERVER. businessId serves the lock and manager
   * checks, and the whole object travels to the scan screen when the code is changed.
   */
  data: QrTarget & {
    businessId?: string;
    editType?: ChangeQrType;
    gid?: string;
    join_token?: string;
    dynamicLink?: string;
  };
}

interface MyQrCodePopUpProps {
  qrCodeModel: QrCodeModel;
  description?: string;
  /**
   * Hides the row of actions only; the footer with its close button stays.
   */
  hideButtons?: boolean;
  /**
   * Called for the close button in the footer, but not when the modal is closed through its own
   * onClose or after another action.
   */
  onCloseQrPopUp?: () => void;
  onDidDownloadQr?: (error?: unknown) => void;
  onDidShareQR?: () => void;
  /** Only read out by screen readers. */
  title?: string;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    MyQrCodePopUp: MyQrCodePopUpProps;
  }
}

/**
 * Side of the square code. The padlock is half as large, and the box around them is derived from
 * it too.
 */
const CODE = normalize(160);

const close = () => closeModal(ModalName.QR_CODE_POPUP);

/**
 * Gives the text to encode, or an empty string while a join link is still being made and for types
 * without a code; the popup then leaves the box empty. The effect depends on the single values and
 * not on the model, so a new model object with the same contents does not make the link again.
 */
function useQrValue({ type, data: { gid, join_token, dynamicLink = '' } }: QrCodeModel) {
  const [joinLink, setJoinLink] = useState('');
  useEffect(() => {
    if (type !== DynamicLinkType.JOIN_KIOSK_CHAT) return undefined;
    // Guards against late answers. If gid changes while the first link is pending, the cleanup
    // sets the first run's flag to false, and its link is ignored when it arrives, so it cannot
    // replace the newer one. The same holds after unmounting.
    let isWanted = true;
    void generateLink({ type, gid, join_token }).then(link => isWanted && setJoinLink(link));
    return () => void (isWanted = false);
  }, [type, gid, join_token]);
  if (type === DynamicLinkType.JOIN_KIOSK_CHAT) return joinLink;
  return type === DynamicLinkType.SERVER ? dynamicLink : '';
}

/** A business's link as a QR code, to share, save, change or copy. */
export function MyQrCodePopUp({ visible, qrCodeModel, ...props }: MyQrCodePopUpProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { type, data } = qrCodeModel;
  const { businessId } = data;
  const isLocked = isBusinessQrLocked(useBusinessDetail(businessId, false).business);
  const isManager = useAdmin(businessId);
  const value = useQrValue(qrCodeModel);
  const picture = useRef<View>(null);
  // A locked code explains itself: the notice for the locked state takes the place of the caller's
  // description.
  const text = isLocked ? t('title_qr_locked_admin') : props.description;
  // A function, so that the timestamp in the name is that of the capture and not that of the last
  // render.
  const captureTitle = () => `${type}_${getTimestampNow()}`;

  // The popup closes last, because the view behind the ref has to be mounted while it is captured.
  // onDidShareQR runs once sharing has finished.
  const onShare = async () => {
    await shareFromViewShot(picture.current, captureTitle(), t('msg_send_qr_code'));
    props.onDidShareQR?.();
    close();
  };
  // Closes only when the download reports success; otherwise the popup stays open and the person
  // can try again. onDidDownloadQr is handed on and not called here.
  const onDownloadTicket = async () => {
    const [saved, failed] = [t('msg_qrcode_saved'), t('error_qrcode_saved')];
    if (await downloadFromViewShot(picture.current, captureTitle(), saved, failed, props.onDidDownloadQr)) close();
  };
  // Closes first, so that the popup does not remain above the scan screen.
  const onEdit = () => {
    close();
    navigate(ScreenConstant.SCAN_QRCODE_SCREEN, { type: data.editType, businessId, customData: data });
  };
  // Copies the text inside the code, not the picture, and leaves the popup open.
  const onCopy = async () => {
    await clipboard.copy(value);
    showSuccess(t('msg_qrcode_copy_success'), undefined, true);
  };
  // Handles both footer buttons: true means close, false means a call to the number kept among the
  // translations. The popup closes either way, without waiting for the call.
  const onFooter = (isClose: boolean) => {
    if (isClose) props.onCloseQrPopUp?.();
    else void makeCall(t('title_tovik_phone'));
    close();
  };

  // collapsable={false} keeps React Native on Android from flattening the box away, which would
  // leave the ref without a native view to capture. The box keeps its size while there is no
  // value, so the layout does not jump when the link arrives.
  const content = (
    <>
      <View ref={picture} collapsable={false} style={styles.picture}>
        {isLocked && <Lock size={CODE / 2} color={color.interface[60]} strokeWidth={1.5} />}
        {!isLocked && value ? <QrCode text={value} size={CODE} quietZone={0} /> : null}
      </View>
      {text ? <MyTextSm style={[styles.text, isLocked && { color: color.accents.primary }]}>{text}</MyTextSm> : null}
      {!props.hideButtons && (
        <QrActionRow>
          <QrAction Icon={Share2} label={t('btn_qr_code_popup_share')} disabled={isLocked} onPress={onShare} />
          <QrAction
            Icon={Download}
            label={t('btn_qr_code_popup_download')}
            disabled={isLocked}
            onPress={onDownloadTicket}
          />
          {isManager && (
            <QrAction Icon={Pencil} label={t('btn_qr_code_popup_edit')} disabled={isLocked} onPress={onEdit} />
          )}
          <QrAction Icon={Copy} label={t('btn_qr_code_popup_copy')} disabled={isLocked} onPress={onCopy} />
        </QrActionRow>
      )}
    </>
  );
  // The contact button appears only for a locked code, when the actions above it are disabled.
  const footer = (
    <MyTwoButtonAtBottom
      btnLeft={t('btn_qr_code_popup_close')}
      btnRight={t('btn_business_qr_manager_contact')}
      isShowRight={isLocked}
      onPress={onFooter}
    />
  );
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={props.title ?? t('title_scan_qrcode')}
      componentContent={content}
      componentFooter={footer}
    />
  );
}

/**
 * The code is drawn with quietZone 0, so the box supplies the light border that scanners need: it
 * is wider by twice Spacing.md, one share for each side. Being part of the captured view, the
 * border and the white ground also end up in the shared image, whatever the theme.
 */
const styles = StyleSheet.create({
  picture: {
    ...globalStyles.center,
    alignSelf: 'center',
    width: CODE + 2 * Spacing.md,
    height: CODE + 2 * Spacing.md,
    marginTop: Spacing.md,
    backgroundColor: 'white',
  },
  text: { textAlign: 'center', marginHorizontal: Spacing.md, marginBottom: Spacing.md },
});
