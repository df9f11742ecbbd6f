/*
 * Shows a sheet with the signed-in person's name and QR code, and below them a row of three
 * buttons that lead to the scanner, the contact screen and people nearby. The caller decides
 * through visible whether the sheet is open; closing goes through the modal registry under the
 * sheet's own name. The handlers live outside the components because they depend on no props or
 * state.
 */
import type { LucideIcon } from 'lucide-react-native';
import BookUser from 'lucide-react-native/icons/book-user';
import MapPin from 'lucide-react-native/icons/map-pin';
import ScanLine from 'lucide-react-native/icons/scan-line';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getDynamicLink, getUserName } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MyQrComponent } from '@/features/qr/components/MyQrComponent';
import { openScanner } from '@/features/qr/data/openScanner';
import { openPeopleNearby } from '../data/openPeopleNearby';

/**
 * Merges an entry into the registry's ModalProps, so that the type checker knows this modal's name
 * and what props go with it. The sheet needs none from its opener, hence the bare object type.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.FRIEND_ADD_MEMBER_MODAL]: object;
  }
}

/**
 * Used both for the header's button and for the modal's own onClose, so either way out updates the
 * registry in the same manner.
 */
const close = () => closeModal(ModalName.FRIEND_ADD_MEMBER_MODAL);
const openContacts = () => navigate(ScreenConstant.CONTACT_SCREEN);
/**
 * Of the three ways, this is the one that is wrapped in requireLoginAndRun here; the other two
 * handlers are called directly.
 */
const openNearby = () => requireLoginAndRun(openPeopleNearby);

interface WayProps {
  Icon: LucideIcon;
  caption: string;
  onPress: () => void;
}

function Way({ Icon, caption, onPress }: WayProps) {
  const { color } = useTheme();
  // The extra arrow function drops the press event. openScanner is handed in as it is, and would
  // otherwise receive that event as its first argument.
  return (
    <MyTouchableOpacity style={[styles.way, { borderColor: color.interface[30] }]} onPress={() => onPress()}>
      <Icon size={normalize(24)} color={color.primary} />
      <MyTextXs numberOfLines={1}>{caption}</MyTextXs>
    </MyTouchableOpacity>
  );
}

/** The person's own code, for others to scan, and three ways to find others. */
export function FriendAddMemberBottomSheet({ visible }: { visible?: boolean }) {
  const { t } = useTranslation();
  // Serves as the visible header and as the modal's label, so the two can't drift apart.
  const title = t('title_friend_add_friend');
  return (
    <BaseModalComponent
      visible={visible}
      label={title}
      onClose={close}
      componentContent={
        <View>
          <MyModalHeader title={title} onRightPress={close} />
          <View style={styles.own}>
            <MyTextMedium autolink={false}>{getUserName()}</MyTextMedium>
            <MyQrComponent qrCodeString={getDynamicLink()} isShowButton={false} />
          </View>
          <View style={styles.ways}>
            <Way Icon={ScanLine} caption={t('title_search_friend_scan_qr')} onPress={openScanner} />
            <Way Icon={BookUser} caption={t('title_search_friend_list_contact')} onPress={openContacts} />
            <Way Icon={MapPin} caption={t('title_friend_nearly')} onPress={openNearby} />
          </View>
        </View>
      }
    />
  );
}

/**
 * Flex of 1 gives the three ways equal widths whatever the length of their captions, each of which
 * is held to one line.
 */
const styles = StyleSheet.create({
  own: { alignItems: 'center', gap: Spacing.xs, padding: Spacing.md },
  ways: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingBottom: Spacing.xsl },
  way: {
    flex: 1,
    alignItems: 'center',
    gap: Spacing.xxs,
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.xxs,
    borderWidth: 1,
    borderRadius: normalize(8),
  },
});
