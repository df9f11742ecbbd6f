/*
 * Shows a warning dialog with a picture, a title, a text and an OK button on a card in the middle
 * of the screen. The texts fall back to translated defaults, and a caller can put its own content
 * where the button would be. The dialog reports nothing back: the button, the backdrop and the
 * frame's own close request all lead to the same `close`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyViewModalContainer } from '@/core/ui/layout/containers';
import { DIALOG_WIDTH } from '@/core/ui/modals/dialogPieces';
import { Backdrop, ModalFrame } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { WarningPicture } from '@/core/ui/pictures/signs';
import { RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/**
 * The two fallbacks differ. An empty `description` is replaced by the default text, whereas
 * `bottomView` gives way to the button only when it is null or undefined. Passing `false`
 * therefore shows neither button nor replacement.
 */
interface DepositWarningProps {
  description?: string;
  /** In place of the button. */
  bottomView?: ReactNode;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.DEPOSIT_WARNING_MODAL]: DepositWarningProps;
  }
}

/**
 * It needs nothing from the component, so it sits outside it and stays the same function on every
 * render.
 */
const close = () => closeModal(ModalName.DEPOSIT_WARNING_MODAL);

/** Says that a booking needs a deposit. */
export function DepositWarningModal({ visible, description, bottomView }: DepositWarningProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const title = t('title_popup_noti_deposit_warning');
  return (
    <ModalFrame visible={visible} onClose={close} label={title}>
      <MyViewModalContainer style={styles.dimmed}>
        <Backdrop onPress={close} />
        <View style={[styles.card, { backgroundColor: color.background.primary }]}>
          <WarningPicture />
          <MyTextBold role="heading" style={styles.text}>
            {title}
          </MyTextBold>
          <MyTextSm style={styles.text}>{description || t('title_popup_noti_deposit_warning_description')}</MyTextSm>
          {bottomView ?? (
            <MyPrimaryTextButton
              title={t('btn_popup_noti_deposit_warning_ok')}
              onPress={close}
              style={{ paddingVertical: Spacing.xs, paddingHorizontal: Spacing.xl }}
            />
          )}
        </View>
      </MyViewModalContainer>
    </ModalFrame>
  );
}

/**
 * The card takes 90% of the width until that exceeds `DIALOG_WIDTH`, which then caps it on wide
 * screens.
 */
const styles = StyleSheet.create({
  dimmed: { justifyContent: 'center' },
  card: {
    width: '90%',
    maxWidth: DIALOG_WIDTH,
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.md,
    paddingTop: Spacing.xsl,
    borderRadius: RadiusSizes.md,
  },
  text: { textAlign: 'center' },
});
