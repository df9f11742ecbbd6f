/*
 * Draws a cart icon with a badge for the total quantity of the entries that `useMenuListSelected`
 * returns, and an optional caption. The badge, and the count in the accessible label, appear only
 * above zero.
 */
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { MyTextMediumXxs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { totalQuantity } from '../../functions/cart';
import { useMenuListSelected } from '../../hooks/useCart';

interface CartButtonProps {
  /**
   * Without a handler the cart is a plain display: the touchable is disabled and its role is
   * "none" instead of "button".
   */
  onPress?: () => void;
  /** Shows a caption under the icon. */
  isShowText?: boolean;
  /** Counts only what this business sells. */
  businessId?: string;
}

/** The cart with the count of what is in it. */
export function CartButton({ onPress, isShowText, businessId }: CartButtonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Quantities are counted through `totalQuantity`, by the same hook that `CartComponent` uses for
  // its price, so both follow the same cart.
  const count = totalQuantity(useMenuListSelected(businessId));
  // Serves as caption and as label. With 3 in the cart the label reads as the name followed by ":
  // 3", so a screen reader also gets what the badge shows.
  const name = t('title_client_menu_cart');
  return (
    <MyTouchableOpacity
      role={onPress ? 'button' : 'none'}
      aria-label={count > 0 ? `${name}: ${count}` : name}
      disabled={!onPress}
      onPress={onPress}
      style={{ alignItems: 'center', minWidth: normalize(44) }}
    >
      <View style={{ width: normalize(28), height: normalize(28) }}>
        <ShoppingCart size={normalize(28)} strokeWidth={1.5} color={color.text[80]} />
        {count > 0 && (
          <MyBadge
            badge={String(count)}
            style={{
              position: 'absolute',
              top: -normalize(4),
              start: normalize(16),
              height: normalize(18),
              minWidth: normalize(18),
              borderRadius: normalize(9),
            }}
          />
        )}
      </View>
      {isShowText && <MyTextMediumXxs numberOfLines={1}>{name}</MyTextMediumXxs>}
    </MyTouchableOpacity>
  );
}
