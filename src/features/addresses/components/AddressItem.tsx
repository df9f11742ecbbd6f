/*
 * Draws a saved address with its delivery note, either as a row to choose from or as one that
 * opens for editing. `AddressItem` is the whole row: a press area behind everything, a radio mark
 * when a selection callback is given, and `AddressInfoItem` on top with the text and the edit and
 * delete buttons. The layers depend on `pointerEvents`: touches on the text fall through to the
 * press area, while the small buttons keep their own. `AddressInfoItem` can also be used alone,
 * without selection.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import Truck from 'lucide-react-native/icons/truck';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ShippingNote, UserAddress } from '@/core/network/answers/addresses';
import { iconHitSlop } from '@/core/ui/buttons/hitSlop';
import { MyPressable, MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import type { Theme } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatPhone } from '@/core/utils/phone';
import { confirmDeleteAddress } from '../data/confirmDeleteAddress';
import { describeDelivery } from '../functions/addressBook';

export function DeliveryInfoView({ note }: { note?: ShippingNote | null }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Placed after the hooks, because React needs the same hooks in the same order on every render,
  // with or without a note.
  if (!note) return null;
  // May be an empty string; then the box keeps its heading and leaves out the second line.
  const text = describeDelivery(note, t);
  return (
    <View style={[styles.delivery, { backgroundColor: color.background.secondary }]}>
      <Truck size={normalize(18)} color={color.interface[80]} />
      <View style={styles.fill}>
        <MyTextXs style={{ color: color.text[80] }}>{t('title_shipping_info_note')}</MyTextXs>
        {text !== '' && <MyTextXs>{text}</MyTextXs>}
      </View>
    </View>
  );
}

interface IconButtonProps {
  /**
   * Read out by screen readers, since the button shows nothing but an icon. Callers add the
   * address to it, so that equal buttons in a list can be told apart.
   */
  label: string;
  /**
   * Typed after one icon of the set, so another icon component of the same shape, such as the bin,
   * fits as well.
   */
  Icon: typeof Pencil;
  onPress: () => void;
}

function IconButton({ label, Icon, onPress }: IconButtonProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity aria-label={label} accessibilityRole="button" hitSlop={iconHitSlop} onPress={onPress}>
      <Icon size={normalize(20)} color={color.interface[80]} />
    </MyTouchableOpacity>
  );
}

/** Tells it from a person's other addresses. */
const nameOf = ({ full_name, display_address }: UserAddress) => `${full_name ?? ''}, ${display_address ?? ''}`;

/**
 * `needSpacing` and `needEditDelete` count as true when left out, so a caller has to pass false to
 * drop the side margin or the two buttons.
 */
interface AddressInfoItemProps {
  address: UserAddress;
  needSpacing?: boolean;
  needEditDelete?: boolean;
  /**
   * Handed on to the edit screen. The colours here come from `useTheme` instead.
   */
  theme?: Theme;
}

/** One address with its delivery note, as lists show it. */
export function AddressInfoItem({ address, needSpacing = true, needEditDelete = true, theme }: AddressInfoItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const edit = () => navigate(ScreenConstant.CREATE_USER_ADDRESS_SCREEN, { initialAddress: address, theme });
  // 'box-none' makes a view itself ignore touches but not its children, and 'none' shuts out the
  // children too. With these on the wrappers and texts, a touch beside the icons reaches whatever
  // lies behind; without them this block would cover the press area of `AddressItem`.
  return (
    <View pointerEvents="box-none" style={[styles.fill, needSpacing && styles.spacing]}>
      <View pointerEvents="box-none" style={styles.head}>
        <View pointerEvents="none" style={styles.fill}>
          <View style={styles.names}>
            <MyTextMediumSm numberOfLines={1} style={styles.name}>
              {address.full_name}
            </MyTextMediumSm>
            {address.is_default && (
              <MyTextXs style={[styles.tag, { borderColor: color.secondary, color: color.secondary }]}>
                {t('title_choose_address_default')}
              </MyTextXs>
            )}
          </View>
          <MyTextSm autolink={false}>{formatPhone(address.phone_number)}</MyTextSm>
        </View>
        {needEditDelete && (
          <View style={styles.icons}>
            <IconButton label={`${t('title_update_address')}: ${nameOf(address)}`} Icon={Pencil} onPress={edit} />
            <IconButton
              label={`${t('btn_app_delete')}: ${nameOf(address)}`}
              Icon={Trash2}
              onPress={() => confirmDeleteAddress(address)}
            />
          </View>
        )}
      </View>
      <View pointerEvents="none">
        <MyTextSm numberOfLines={2} autolink={false} style={styles.place}>
          {address.display_address}
        </MyTextSm>
        <DeliveryInfoView note={address.note} />
      </View>
    </View>
  );
}

interface AddressItemProps {
  address: UserAddress;
  /** Without it, a press opens the address. */
  onSelectAddress?: (address: UserAddress) => void;
  /**
   * Matters only together with `onSelectAddress`, as there is no radio mark without it.
   */
  isSelected?: boolean;
  /**
   * Picks the theme for the radio mark and for the edit screen opened by a press on the row.
   */
  businessId?: string | number;
}

export function AddressItem({ address, onSelectAddress, isSelected, businessId }: AddressItemProps) {
  const theme = useCustomTheme(businessId);
  // Shared by the press area and the radio mark, so both announce the same address. A missing part
  // becomes an empty string: without `full_name` the label starts with the comma.
  const label = nameOf(address);
  // With a selection callback the row does the same as its radio mark; without one it opens the
  // address for editing, under the row's theme.
  const press = () =>
    onSelectAddress
      ? onSelectAddress(address)
      : navigate(ScreenConstant.CREATE_USER_ADDRESS_SCREEN, { initialAddress: address, theme });
  // Order matters, as later siblings lie above earlier ones: the press area comes first, so the
  // radio mark and the icon buttons stay reachable. The side margin of the content is needed only
  // when the radio mark stands beside it.
  return (
    <View style={styles.row}>
      {/* Behind the content, which has buttons of its own. */}
      <MyPressable aria-label={label} onPress={press} style={StyleSheet.absoluteFill} />
      {onSelectAddress && (
        <MyCheckbox
          role="radio"
          aria-label={label}
          type={TypeCheckBox.CIRCLE}
          theme={theme}
          isChecked={isSelected}
          onClick={() => onSelectAddress(address)}
        />
      )}
      <AddressInfoItem address={address} needSpacing={onSelectAddress !== undefined} />
    </View>
  );
}

/**
 * `fill` lets the text side take the width the icons leave, and `flexShrink` on `name` shortens a
 * long name so the default tag next to it keeps its place.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', padding: Spacing.md },
  spacing: { marginHorizontal: Spacing.xs },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.sm },
  names: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  name: { flexShrink: 1 },
  tag: { paddingHorizontal: Spacing.xxs, borderWidth: 1, borderRadius: normalize(4) },
  icons: { flexDirection: 'row', gap: Spacing.md },
  place: { marginTop: Spacing.xxs },
  delivery: {
    flexDirection: 'row',
    gap: Spacing.xs,
    marginTop: Spacing.xs,
    padding: Spacing.xs,
    borderRadius: normalize(8),
  },
});
