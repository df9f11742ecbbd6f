import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { TovikShopOrder } from '@/core/network/answers/shoppingMall';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyDateText, MyTextBoldSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { getTovikPhotoUrl } from '@/core/utils/files/mediaUrls';
import { formatNumber, formatPrice } from '@/core/utils/number';
import { getOrderHistoryStatusColor, getOrderHistoryStatusName } from '../functions/orderStatus';

/** An order of the Tovik shop: the first thing ordered, and what the whole order costs. */
export function TovikOrderHistoryItem({ item }: { item: TovikShopOrder }) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { business, created_at, order_data, status, amount } = item;
  const first = order_data?.[0];
  const price = { color: theme.color.accents.primary };
  return (
    <View style={styles.order}>
      <View style={styles.row}>
        <MyAvatar rounded size={normalize(18)} source={getTovikPhotoUrl(business?.avatar)} />
        <MyTextXs autolink={false} numberOfLines={1} style={styles.fill}>
          {business?.name}
        </MyTextXs>
        <MyDateText>{created_at ? formatDateMMDDYYYYHHmm(created_at) : ''}</MyDateText>
      </View>
      <View style={styles.content}>
        <MyImage source={getTovikPhotoUrl(first?.avatar)} containerStyle={styles.picture} />
        <View style={styles.lines}>
          <MyTextBoldSm autolink={false} numberOfLines={2}>
            {first?.name}
          </MyTextBoldSm>
          <View style={styles.row}>
            <MyTextXs numberOfLines={1} style={[styles.status, { color: getOrderHistoryStatusColor(status, theme) }]}>
              {getOrderHistoryStatusName(status, t)}
            </MyTextXs>
            <MyTextXs numberOfLines={1}>
              {t('title_tovik_order_history_amount').format(formatNumber(first?.quantity))}
            </MyTextXs>
            <MyTextXs numberOfLines={1} style={[styles.price, price]}>
              {formatPrice(first?.price)}
            </MyTextXs>
          </View>
          <View style={styles.row}>
            <MyTextXs>{t('title_tovik_order_history_total_amount')}</MyTextXs>
            <MyTextBoldSm style={price}>{formatPrice(amount)}</MyTextBoldSm>
          </View>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  order: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm, gap: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls },
  fill: { flex: 1 },
  content: { flexDirection: 'row', gap: Spacing.sm },
  picture: { width: normalize(60), height: normalize(60), borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  lines: { flex: 1, gap: Spacing.xxs },
  status: { flex: 3 },
  price: { flex: 2, textAlign: 'right' },
});
