/*
 * Asks for confirmation before the current location is shared with a chat, whose name stands in
 * the title. Either button closes the dialog, and only the right one goes on to call onPressShare.
 * The location itself isn't read here.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { ChoiceDialog } from './ChoiceDialog';
import { IconLine } from './IconLine';

interface SendLocationModalProps {
  visible?: boolean;
  /** A personal chat has only a `display_name`. */
  group?: { name?: string | null; display_name?: string | null } | null;
  onPressShare: () => void;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.SEND_LOCATION_MODAL]: SendLocationModalProps;
  }
}

export function SendLocationModal({ visible, group, onPressShare }: SendLocationModalProps) {
  const { t } = useTranslation();
  // An empty name counts as missing, like null. A group with the name "" and the display name
  // "Team" is shown as "Team", and without a group the placeholder is filled with nothing.
  const title = t('title_share_location_to_group').format(group?.name || group?.display_name || '');
  // Only an explicit false blocks sharing, since visible is optional and undefined counts as
  // shown.
  return (
    <ChoiceDialog visible={visible} name={ModalName.SEND_LOCATION_MODAL} title={title}>
      <IconLine icon="location" label={t('title_current_location')} />
      <MyTwoButtonAtBottom
        showTopLine={false}
        btnLeft={t('btn_cancel_share_location')}
        btnRight={t('btn_share_location')}
        onPress={isCancel => {
          closeModal(ModalName.SEND_LOCATION_MODAL);
          // While the dialog fades out, a second press must not send again.
          if (!isCancel && visible !== false) onPressShare();
        }}
        btnLeftStyle={styles.cancel}
        btnRightStyle={styles.send}
        style={styles.buttons}
      />
    </ChoiceDialog>
  );
}

/**
 * The share button gets twice the width of the cancel button.
 */
const styles = StyleSheet.create({
  buttons: { paddingHorizontal: 0, paddingBottom: 0 },
  cancel: { flex: 1 },
  send: { flex: 2 },
});
