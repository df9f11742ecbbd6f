/*
 * Shows an invite link as a QR code with a folder picture or the app logo in its middle, and
 * offers three actions on it. Saving takes a picture of the white area around the code, copying
 * puts the link on the clipboard, and sharing swaps this sheet for the message sheet. The folder
 * name is part of the layout all the time but becomes visible just for the picture.
 */
import Download from 'lucide-react-native/icons/download';
import Link from 'lucide-react-native/icons/link';
import Share2 from 'lucide-react-native/icons/share-2';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { clipboard } from '@/core/platform/clipboard';
import { MySecondaryBottomButton } from '@/core/ui/buttons/MySecondaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { QrCode } from '@/core/ui/images/QrCode';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumXl, MyTextXsGray } from '@/core/ui/text/textVariants';
import { showError, showSuccess } from '@/core/utils/feedback';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { wait } from '@/core/utils/timing';
import { AppLogo } from '@/features/account/components/AppLogo';
import type { ShareChannelProps } from '@/features/chat/data/sharing/shareChats';
import { saveQrPicture } from '../data/saveQrPicture';
import { QrAction, QrActionRow } from './QrAction';

const CODE = 230;
/**
 * The app logo is drawn at 0.8 of this, which is 32, while a folder avatar takes the full 40.
 */
const MIDDLE = 40;

const close = () => closeModal(ModalName.SHARE_CHANNEL_SHEET);

/** The invite link of a folder or a group as a QR code, to save, copy or pass on. */
export function ShareChannelBottomSheet({ visible, ...props }: ShareChannelProps & { visible?: boolean }) {
  const { link, folderId, folderName, folderAvatar, otherApp, isForMembers } = props;
  const { t } = useTranslation();
  const caption = t(isForMembers ? 'title_share_group_QR_code' : 'title_share_channel_QR_code');
  // The view that is photographed. It is rendered with collapsable={false} because Android may
  // otherwise flatten it away, leaving no native view to capture.
  const area = useRef<View>(null);
  // Switches the opacity of the name instead of adding and removing it, so the layout does not
  // jump when the picture is taken.
  const [isCapturing, setIsCapturing] = useState(false);

  const save = async () => {
    setIsCapturing(true);
    // Lets the name be drawn first.
    await wait(0);
    // The sheet may have been unmounted during the wait, and then there is nothing to capture.
    if (!area.current) return;
    // The callback hides the name again as soon as the capture has ended, well or badly, and does
    // not wait for the permission question or the saving. The second handler of then sees failures
    // of saveQrPicture, but not errors thrown by the first handler.
    await saveQrPicture(area.current, () => setIsCapturing(false)).then(
      isSaved => {
        // The value is false when the permission was refused. It is passed on to showSuccess, and
        // the sheet closes in both cases.
        showSuccess(t('msg_download_qr'), undefined, isSaved);
        close();
      },
      () => showError(t('msg_download_qr_error')),
    );
  };

  // Closes after the copy has succeeded, so a failed copy leaves the sheet open.
  const copy = async () => {
    if (!link) return;
    await clipboard.copy(link);
    close();
    showSuccess(t('msg_app_copy_to_clipboard'), undefined, true);
  };

  // Closes this sheet before the next one opens, so the two are not asked to be open together.
  const share = () => {
    close();
    openModal(ModalName.SHARE_MESSAGE_SHEET, { link, folderId, otherApp });
  };

  const content = (
    <ScrollView contentContainerStyle={styles.page}>
      <View ref={area} collapsable={false} style={styles.area}>
        <MyTextMediumXl aria-hidden autolink={false} numberOfLines={1} style={{ opacity: isCapturing ? 1 : 0 }}>
          {folderName}
        </MyTextMediumXl>
        <View style={styles.code}>
          {link ? (
            <QrCode text={link} size={CODE} quietZone={0}>
              <View style={styles.middle}>
                {folderAvatar ? (
                  <MyAvatar rounded source={getPhotoUrl(folderAvatar)} size={MIDDLE} borderWidth={0} />
                ) : (
                  <AppLogo size={MIDDLE * 0.8} />
                )}
              </View>
            </QrCode>
          ) : null}
        </View>
        <MyTextXsGray style={styles.caption}>{caption}</MyTextXsGray>
      </View>
      <QrActionRow>
        <QrAction Icon={Download} label={t('title_download_qr')} onPress={save} />
        <QrAction Icon={Link} label={t('title_copy_link')} onPress={copy} />
        <QrAction Icon={Share2} label={t('title_share_qr')} onPress={share} />
      </QrActionRow>
    </ScrollView>
  );
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={caption}
      componentContent={content}
      componentFooter={<MySecondaryBottomButton title={t('btn_qr_code_popup_close')} onPress={close} />}
    />
  );
}

/**
 * 40 + 6 = 46, which leaves a white rim of 3 around the avatar and separates it from the code's
 * modules.
 */
const RING = MIDDLE + 6;

/**
 * The area's white background and padding end up in the saved picture. They also serve as the
 * code's margin, since the QrCode itself is drawn with a quiet zone of 0.
 */
const styles = StyleSheet.create({
  page: { paddingTop: Spacing.xs },
  area: {
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.md,
    marginHorizontal: Spacing.md,
    backgroundColor: 'white',
  },
  code: { width: CODE, height: CODE },
  middle: { ...globalStyles.center, width: RING, height: RING, borderRadius: RING / 2, backgroundColor: 'white' },
  caption: { textAlign: 'center' },
});
