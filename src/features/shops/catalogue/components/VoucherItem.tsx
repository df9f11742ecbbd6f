/*
 * Draws one voucher as a list row: a coloured tile with a percent or currency sign, then the name,
 * the period, the code with a discount badge and, where there is one, the condition. VoucherItem
 * works these texts out from the item before it renders, and Line sets an icon beside its text and
 * whatever children follow. The row keeps no state of its own. Taps go up through two callbacks,
 * one for the row and one for the options button, which needs both isAdmin and isShowMenu.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Info from 'lucide-react-native/icons/info';
import Ticket from 'lucide-react-native/icons/ticket';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { formatPrice } from '@/core/utils/number';
import { DEFAULT_CURRENCY } from '@/core/utils/text';
import { VoucherEnumField } from '@/features/shops/business/constants/vouchers';
import { getValueConditionVoucher, isPercentVoucher } from '../functions/voucherTexts';
import { SaleOffComponent, ViewVoucher } from './SaleOffComponent';

interface VoucherItemProps {
  item: VoucherModel;
  isAdmin?: boolean;
  isShowMenu?: boolean;
  onItemPress?: () => void;
  onItemMenuClick?: () => void;
}

/**
 * The text may shrink while the children keep their width, so a long voucher code gives way to the
 * discount badge beside it. Without children the text has the line to itself.
 */
function Line({
  Icon,
  lines = 1,
  text,
  children,
}: {
  Icon: typeof Info;
  lines?: number;
  text?: string | null;
  children?: ReactNode;
}) {
  const { color } = useTheme();
  return (
    <ViewVoucher style={styles.line}>
      <Icon size={normalize(14)} color={color.text[60]} />
      <MyTextXs autolink={false} numberOfLines={lines} style={[styles.shrink, { color: color.text[80] }]}>
        {text}
      </MyTextXs>
      {children}
    </ViewVoucher>
  );
}

/** A voucher in a list. */
export function VoucherItem({ item, isAdmin, isShowMenu, onItemPress, onItemMenuClick }: VoucherItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Decides the tile's sign and colour, while the badge text below goes by discount_type. A new
  // kind of discount has to be handled in both places.
  const isPercent = isPercentVoucher(item);
  const { start_time, end_time, currency } = item;
  // A voucher without an end time counts as unlimited, and then its start time isn't shown either.
  const period = end_time
    ? `${formatDateMMDDYYYYHHmm(start_time)}~${formatDateMMDDYYYYHHmm(end_time)}`
    : t('title_voucher_create_unlimited_time');
  // A fixed discount is a price in the voucher's own currency, with null passed on as undefined.
  // Other types are read as a percentage: 15 gives "15%", and a missing value gives "0%".
  const discount =
    item.discount_type === VoucherEnumField.DISCOUNT_TYPE_FIXED
      ? formatPrice(item.discount_amount, currency ?? undefined)
      : `${item.discount_percent ?? 0}%`;
  // An empty result leaves the whole line out, icon included.
  const condition = getValueConditionVoucher(item);
  return (
    <View style={styles.row}>
      <MyTouchableOpacity onPress={onItemPress} style={styles.voucher}>
        <View
          aria-hidden
          style={[styles.sign, { backgroundColor: isPercent ? color.secondary : color.accents.secondaryTertiary }]}
        >
          <MyTextBold style={{ fontSize: FontSizes.xxl, color: color.text[0] }}>
            {isPercent ? '%' : DEFAULT_CURRENCY}
          </MyTextBold>
        </View>
        <View style={styles.texts}>
          <MyTextMediumSm autolink={false} numberOfLines={1} style={isAdmin && isShowMenu && styles.besideMenu}>
            {item.name}
          </MyTextMediumSm>
          <Line Icon={CalendarDays} text={period} />
          <Line Icon={Ticket} text={item.discount_code}>
            <SaleOffComponent text={discount} style={styles.badge} />
          </Line>
          {!!condition && <Line Icon={Info} lines={2} text={condition} />}
        </View>
      </MyTouchableOpacity>
      {isAdmin && isShowMenu && (
        // Beside the row's button, because nested buttons aren't accessible.
        <MyTouchableOpacity
          aria-label={t('title_voucher_manager_option')}
          hitSlop={hitSlop}
          onPress={onItemMenuClick}
          style={styles.menu}
        >
          <EllipsisVertical size={normalize(20)} color={color.interface[60]} />
        </MyTouchableOpacity>
      )}
    </View>
  );
}

/**
 * The menu button is positioned absolutely over the row's top end corner, so it takes no space in
 * the layout. besideMenu reserves that space on the name, which would otherwise run under the
 * button.
 */
const styles = StyleSheet.create({
  row: { width: '100%' },
  voucher: { flexDirection: 'row', gap: Spacing.sm, padding: Spacing.md },
  sign: { ...globalStyles.center, width: normalize(72), height: normalize(72), borderRadius: RadiusSizes.md },
  texts: { flex: 1, gap: Spacing.xxs },
  besideMenu: { marginEnd: Spacing.xsl },
  line: { gap: Spacing.xxs },
  shrink: { flexShrink: 1 },
  badge: { marginStart: Spacing.xsm, alignSelf: 'center' },
  menu: { position: 'absolute', end: Spacing.md, top: Spacing.md },
});
