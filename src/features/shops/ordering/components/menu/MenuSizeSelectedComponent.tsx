/*
 * Lists the option groups of a menu with a stepper for each item and a message when a group has
 * too few or too many units. It keeps no state: the chosen options come in as a prop, each group
 * is checked against them, and a stepper's change goes up as a complete new list. The parent has
 * to pass that list back in, or the steppers go on showing the old quantities.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MenuOptionModel } from '@/core/network/answers/menus';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { formatPrice } from '@/core/utils/number';
import {
  changeOption,
  checkValidateOptionSelected,
  OptionItemSelectedResult,
  type ChosenOption,
  type OptionItem,
} from '../../functions/menuSelection';
import { PictureTile } from './menuParts';

interface MenuOptionItemProps {
  optionItem: OptionItem;
  /** Absent: not chosen. */
  quantity?: number;
  /** The group that it belongs to. */
  optionId: string;
  /** The group takes no more. */
  isMaximum?: boolean;
  /**
   * Null, absent or empty leaves the picture out, and the texts take its place.
   */
  avatar?: string | null;
  /**
   * Used when the item has no currency of its own.
   */
  currency?: string | null;
  businessId?: string;
  /**
   * Gets the whole option with the stepper's quantity in it, not just the difference from before.
   */
  onUpdateOption: (option: ChosenOption) => void;
}

export function MenuOptionItem(props: MenuOptionItemProps) {
  const { optionItem, quantity = 0, optionId, isMaximum, avatar, currency, businessId, onUpdateOption } = props;
  const { t } = useTranslation();
  const { id, name, price, is_available } = optionItem;
  // The item's own currency wins over the one passed in. The last step turns null into undefined,
  // so the price is formatted with a currency or with undefined.
  const unit = optionItem.currency ?? currency ?? undefined;
  // A price of exactly 0 reads as free, any other as an extra with a plus sign. Only an explicit
  // `false` in is_available replaces the stepper with a status text; an item without that field
  // can still be chosen. In the reported option, the fields after the spread override the item's
  // own, and a missing id becomes an empty string.
  return (
    <MyRow role="group" aria-label={name ?? undefined} style={styles.item}>
      {!!avatar && <PictureTile source={getImageUrl(avatar)} size={40} />}
      <View style={globalStyles.fill}>
        <MyTextSm autolink={false} numberOfLines={1}>
          {name}
        </MyTextSm>
        <MyTextXsGray>
          {price === 0 ? t('title_client_menu_detail_free') : `+ ${formatPrice(price, unit)}`}
        </MyTextXsGray>
      </View>
      {is_available === false ? (
        <MyTextXsGray>{t('title_create_menu_option_status_unavailable')}</MyTextXsGray>
      ) : (
        <QuantityStepper
          isNotDirectChange
          quantityNumber={quantity}
          disablePlusButton={isMaximum}
          businessId={businessId}
          onQuantityChanged={units =>
            onUpdateOption({ ...optionItem, id: id ?? '', quantity: units, option_id: optionId })
          }
        />
      )}
    </MyRow>
  );
}

interface MenuSizeSelectedProps {
  data: readonly MenuOptionModel[];
  optionSelectedList?: readonly ChosenOption[];
  /**
   * How many of the menu are being ordered. Each group's required amount grows with it.
   */
  menuQuantity?: number;
  /** For options without one of their own. */
  currency?: string | null;
  businessId?: string;
  onUpdateOptionSelected: (options: ChosenOption[]) => void;
}

/**
 * One shared array as the default, so an absent list is the same object on every render.
 */
const NONE: readonly ChosenOption[] = [];
const { INVALIDATE_LESS, INVALIDATE_GREATER, VALIDATED_EQUAL } = OptionItemSelectedResult;

/** The options of a menu, group by group, with how many units each group takes. */
export function MenuSizeSelectedComponent(props: MenuSizeSelectedProps) {
  const { data, optionSelectedList = NONE, menuQuantity = 1, currency, businessId, onUpdateOptionSelected } = props;
  const { t } = useTranslation();
  // Returns an array of views without a wrapper, so the parent's layout applies to each group
  // directly. No groups means nothing is drawn.
  return data.map(group => {
    const verdict = checkValidateOptionSelected(group, optionSelectedList, menuQuantity);
    // Either verdict disables the plus buttons of the whole group, not just of one item. A group
    // with too many units must be included, or it could be filled even further. The minus buttons
    // aren't touched by this flag, so units can still be taken away.
    const isMaximum = verdict === INVALIDATE_GREATER || verdict === VALIDATED_EQUAL;
    // A total of 0, null or undefined counts as one option per menu. With total_options 2 and
    // three menus the group shows 6; without a total it shows 3.
    const amount = (group.total_options || 1) * menuQuantity;
    // An item that isn't among the chosen ones passes an undefined quantity, which MenuOptionItem
    // turns into 0. Each change is worked into the complete list across all groups by
    // changeOption, so the choices of other groups go up with it.
    return (
      <View key={group.id}>
        <MyRow style={styles.group}>
          {!!group.avatar && <PictureTile source={getImageUrl(group.avatar)} size={40} />}
          <View style={globalStyles.fill}>
            <MyTextBoldSm role="heading" autolink={false}>
              {group.name}
            </MyTextBoldSm>
            {verdict === INVALIDATE_LESS && (
              <MyErrorMessageComponent
                errorMessage={t('invalid_client_add_number_menu_size_choose_amount_less')}
                errorStyle={styles.error}
              />
            )}
            {verdict === INVALIDATE_GREATER && (
              <MyErrorMessageComponent
                errorMessage={t('invalid_client_add_number_menu_size_choose_amount_greater')}
                errorStyle={styles.error}
              />
            )}
          </View>
          <MyTextXsGray>{t('title_client_add_number_menu_size_choose_amount').format(amount)}</MyTextXsGray>
        </MyRow>
        <MyDivider />
        {group.items?.map(item => (
          <MenuOptionItem
            key={item.id}
            optionItem={item}
            optionId={group.id}
            quantity={optionSelectedList.find(({ id }) => id === item.id)?.quantity}
            isMaximum={isMaximum}
            avatar={item.avatar}
            currency={currency}
            businessId={businessId}
            onUpdateOption={option => onUpdateOptionSelected(changeOption(optionSelectedList, option))}
          />
        ))}
        <MyDivider type={DividerType.md} />
      </View>
    );
  });
}

const styles = StyleSheet.create({
  group: {
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
  error: { marginHorizontal: 0, marginTop: 0 },
  item: {
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: normalize(52),
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
});
