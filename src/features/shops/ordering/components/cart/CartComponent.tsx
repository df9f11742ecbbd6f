/*
 * Shows the cart button, the total price and the order button in one bar, with an optional notice
 * about the minimum deposit above it. The entries are read from the cart by business id, and the
 * same entries feed the total and the order. Everything in the props that is not about the bar
 * itself is gathered in `purpose` and handed to `orderCart` together with them.
 */
import Info from 'lucide-react-native/icons/info';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXs } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatPrice } from '@/core/utils/number';
import { orderCart, type CartPurpose } from '../../data/cartOrder';
import { totalPrice } from '../../functions/cart';
import { useMenuListSelected } from '../../hooks/useCart';
import { CartButton } from './CartButton';

interface CartProps extends CartPurpose {
  /**
   * Without it the cart icon cannot be pressed, as in the cart's own modal, where the contents are
   * already open.
   */
  onPressCart?: () => void;
  /**
   * Has an effect only if the minimum deposit is above zero.
   */
  needShowDepositDescription?: boolean;
}

/** The bar under a shop's menu: what is in the cart, what it costs, and the button that orders it. */
export function CartComponent({ onPressCart, needShowDepositDescription, ...purpose }: CartProps) {
  // `purpose` stays whole because `orderCart` needs it; these are only the parts that the bar
  // reads. The default of 0 hides the notice.
  const { businessId, currency, minimumDeposit = 0 } = purpose;
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const entries = useMenuListSelected(businessId);
  // Reaching the minimum exactly is enough: with a minimum of 50, a total of 50 shows the
  // confirming text and 49 the one that names the amount. A total of 0 switches the order button
  // to another title but does not disable it.
  const total = totalPrice(entries);
  return (
    <View style={{ backgroundColor: color.background.primary }}>
      <MyDivider />
      {needShowDepositDescription && minimumDeposit > 0 && (
        <MyRow style={styles.notice}>
          <Info size={normalize(16)} color={color.text[60]} />
          <MyTextXs style={{ flex: 1 }}>
            {total >= minimumDeposit
              ? t('title_client_menu_list_deposit_validated')
              : t('title_client_menu_list_deposit_value').format(formatPrice(minimumDeposit, currency))}
          </MyTextXs>
        </MyRow>
      )}
      <MyRow style={styles.bar}>
        <CartButton isShowText onPress={onPressCart} businessId={businessId} />
        <MyTextBold numberOfLines={1} style={[styles.total, { color: color.accents.primary }]}>
          {formatPrice(total, currency)}
        </MyTextBold>
        <MyPrimaryButton
          title={t(total === 0 ? 'btn_client_menu_choose_zero_price' : 'btn_client_menu_choose')}
          color={color.primary}
          titleColor={color.primaryContrast}
          onPress={() => orderCart(entries, purpose)}
          style={styles.button}
        />
      </MyRow>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingTop: Spacing.xs },
  bar: { alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  total: { flexShrink: 1, minWidth: normalize(64), textAlign: 'right' },
  button: { flex: 1, minWidth: normalize(120) },
});
