/*
 * Renders one menu as a row with picture, name, tags, description and price, plus a stepper for
 * putting it into the cart. The row works out first whether the menu is available and whether it
 * fits the order type, then hands the availability to its parts, which fade or recolour themselves
 * by it. A press on the row opens the detail screen with the same ordering facts, while the
 * stepper writes to the cart or opens a modal by itself.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold, MyTextBoldSm, MyTextMediumXxs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatPrice } from '@/core/utils/number';
import { getInt } from '@/core/utils/values';
import { hasShopScreens, openShopScreen } from '@/features/shops/business/data/shopScreens';
import { getMenuAvatar, getNamePriceDisplay, isMenuAvailable } from '@/features/shops/catalogue/functions/menuItems';
import { GroupOrderType } from '../../constants/groupOrders';
import { TypeChooseMenu } from '../../constants/typeChooseMenu';
import type { OrderedMenu } from '../../functions/menuSelection';
import { ChooseMenuQuantity } from './ChooseMenuQuantity';
import { MyMenuName, PictureTile } from './menuParts';

interface ClientMenuItemProps {
  menu: OrderedMenu;
  canOrder?: boolean;
  isDisableItem?: boolean;
  style?: StyleProp<ViewStyle>;
  isShowDivider?: boolean;
  groupId?: string;
  chooseMenuType?: TypeChooseMenu;
  businessId?: string;
  kioskType?: GroupOrderType;
  needShowDepositDescription?: boolean;
  minimumOrderAmount?: number;
  isHotelBusiness?: boolean;
}

/**
 * Shared by the parts of the row. The availability is passed in and not derived from the menu,
 * because the row can override it for editing.
 */
interface PartProps {
  menu: OrderedMenu;
  businessId?: string;
  isAvailable: boolean;
}

/** Room at the lower right, where the quantity stands. */
const STEPPER_WIDTH = normalize(100);
/**
 * Up to this many left, the price is joined by the remaining number: 5 shows it, 6 doesn't.
 */
const FEW = 5;

/**
 * An unavailable picture is halved in opacity and covered by a veil with the notice. The
 * best-seller badge doesn't depend on that and can show together with it.
 */
function Picture({ menu, isAvailable }: PartProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View>
      <PictureTile source={getMenuAvatar(menu)} size={100} style={{ opacity: isAvailable ? 1 : 0.5 }} />
      {menu.is_best_seller && (
        <View style={[styles.badge, { backgroundColor: color.accents.primary }]}>
          <MyTextMediumXxs numberOfLines={1} style={{ color: color.text[0] }}>
            {t('title_client_menu_best_seller')}
          </MyTextMediumXxs>
        </View>
      )}
      {!isAvailable && (
        <View style={styles.veil}>
          <MyTextBold style={{ textAlign: 'center', color: color.text[100] }}>
            {t('title_client_menu_not_available').toUpperCase()}
          </MyTextBold>
        </View>
      )}
    </View>
  );
}

/**
 * Collects up to two tags. The one for reservations needs can_take_away to be off and the discount
 * needs it on, so those two exclude each other; the serving time can join either. A hotel gets
 * neither of the two, only the serving time.
 */
function Tags({ menu, businessId, isAvailable, isHotelBusiness }: PartProps & { isHotelBusiness?: boolean }) {
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const { can_take_away, is_served_by_time, start_time, end_time, take_away_discount, currency } = menu;
  const isLimitedInTime = is_served_by_time && start_time && end_time;
  // A missing discount counts as 0 and gives no tag; 500 gives one with the formatted price.
  const isCheaper = !isHotelBusiness && can_take_away && (take_away_discount ?? 0) > 0;
  // The texts also serve as React keys, so they have to differ from one another.
  const tags = [
    !can_take_away && !isHotelBusiness
      ? { text: t('title_client_menu_list_reservations'), backgroundColor: color.accents.secondaryLight }
      : undefined,
    isLimitedInTime
      ? {
          text: t('title_client_menu_order_time').format(start_time, end_time),
          backgroundColor: color.accents.secondaryTertiaryLight,
        }
      : undefined,
    isCheaper
      ? {
          text: t('title_client_menu_take_away_discount').format(formatPrice(take_away_discount, currency)),
          backgroundColor: color.primaryLight,
        }
      : undefined,
  ].filter(tag => tag !== undefined);
  // Without this, an empty row would still add its top margin.
  if (tags.length === 0) return null;
  return (
    <View style={styles.tags}>
      {tags.map(({ text, backgroundColor }) => (
        <View key={text} style={[styles.tag, { backgroundColor: isAvailable ? backgroundColor : color.interface[40] }]}>
          <MyTextMediumXxs numberOfLines={1}>{text}</MyTextMediumXxs>
        </View>
      ))}
    </View>
  );
}

function Price({ menu, businessId, isAvailable }: PartProps) {
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const left = getInt(menu.remaining_quantity);
  return (
    <View style={styles.price}>
      <MyTextBoldSm numberOfLines={1} style={{ color: color.text[isAvailable ? 80 : 40] }}>
        {getNamePriceDisplay(menu)}
      </MyTextBoldSm>
      {left <= FEW && (
        <MyTextXs numberOfLines={1} style={{ color: color.accents.secondaryTertiary }}>
          {t('title_client_menu_remaining_quantity').format(left)}
        </MyTextXs>
      )}
    </View>
  );
}

/** A row of a shop's menu. */
export function ClientMenuItem(props: ClientMenuItemProps) {
  const { menu, businessId, canOrder = false, kioskType, chooseMenuType, isHotelBusiness } = props;
  const { groupId, needShowDepositDescription, minimumOrderAmount } = props;
  const { color } = useTheme();
  // Editing by an admin treats a menu as available even when isMenuAvailable says no, so it is
  // shown without veil and fading.
  const isAvailable = chooseMenuType === TypeChooseMenu.TYPE_ADMIN_EDIT || isMenuAvailable(menu);
  // Matters for take-away orders only, and there just an explicit true counts: with can_take_away
  // undefined the stepper is missing for TAKE_AWAY but shown for SHIPPING, if the rest allows it.
  const canTakeAway = kioskType !== GroupOrderType.TAKE_AWAY || menu.can_take_away === true;
  // Availability plays no part, so an unavailable menu can still be opened for its details. Where
  // opening isn't possible, the row is disabled and loses its button role.
  const canOpen = !props.isDisableItem && hasShopScreens();
  const part = { menu, businessId, isAvailable };
  const order = { canOrder, groupId, businessId, canTakeAway, needShowDepositDescription, minimumOrderAmount };
  // The stepper is a sibling of the touchable, not a child, so its presses don't also open the
  // detail screen. It needs all three: an available menu, a fitting order type and leave to order.
  return (
    <View style={props.style}>
      <MyTouchableOpacity
        role={canOpen ? 'button' : 'none'}
        disabled={!canOpen}
        onPress={() => openShopScreen('CLIENT_MENU_DETAIL_SCREEN', { menuItem: menu, ...order })}
        style={styles.row}
      >
        <Picture {...part} />
        <View style={globalStyles.fill}>
          <MyMenuName menu={menu} isAvailable={isAvailable} isOutOfStock={!isAvailable} businessId={businessId} />
          <Tags {...part} isHotelBusiness={isHotelBusiness} />
          <MyText
            autolink={false}
            numberOfLines={1}
            style={[styles.description, { color: color.text[isAvailable ? 60 : 40] }]}
          >
            {menu.description}
          </MyText>
          <Price {...part} />
        </View>
      </MyTouchableOpacity>
      {isAvailable && canTakeAway && canOrder && (
        <View style={styles.stepper}>
          <ChooseMenuQuantity menu={menu} businessId={businessId} />
        </View>
      )}
      {props.isShowDivider && <MyDivider />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: Spacing.sm,
    minHeight: normalize(132),
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.md,
  },
  badge: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    maxWidth: '100%',
    paddingHorizontal: Spacing.xxs,
    borderStartStartRadius: 0,
    borderTopEndRadius: RadiusSizes.xs,
    borderBottomStartRadius: RadiusSizes.md,
  },
  veil: { ...globalStyles.absoluteFill, ...globalStyles.center, backgroundColor: '#FFFFFF33' },
  tags: { flexDirection: 'row', gap: Spacing.xxs, marginTop: Spacing.xxs },
  tag: { flexShrink: 1, paddingHorizontal: Spacing.xxs, borderRadius: RadiusSizes.xs },
  description: { marginTop: Spacing.xxs, fontSize: normalize(12) },
  price: { flex: 1, justifyContent: 'flex-end', paddingEnd: STEPPER_WIDTH },
  stepper: { position: 'absolute', end: Spacing.md, bottom: Spacing.md },
});
