/*
 * Small display pieces for menus: a square picture, a tag for proposals, a name line that can
 * carry this tag, and a list of chosen options. They hold no state and draw from their props and
 * the theme. The tag takes the colours of the business, while the name and the options use the
 * general theme.
 */
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { appWindow } from '@/core/ui/appWindow';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyRow } from '@/core/ui/layout/containers';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextMediumSm, MyTextMediumXxs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { isMenuAvailable } from '@/features/shops/catalogue/functions/menuItems';
import type { ChosenOption, OrderedMenu } from '../../functions/menuSelection';

interface PictureTileProps {
  source?: string;
  /** In design points. */
  size: number;
  /**
   * Applied after the tile's own size, corners and clipping, so it can add a border or override
   * any of them.
   */
  style?: StyleProp<ViewStyle>;
}

/**
 * The size goes through normalize for both sides, which keeps the tile square. Hidden overflow
 * cuts the picture to the rounded corners.
 */
export const PictureTile = ({ source, size, style }: PictureTileProps) => (
  <MyImage
    source={source}
    childrenError={<ErrorImageDefault />}
    containerStyle={[
      { width: normalize(size), height: normalize(size), borderRadius: RadiusSizes.md, overflow: 'hidden' },
      style,
    ]}
  />
);

interface ProposalTagProps {
  businessId?: string;
  /**
   * Swaps the shop's colours for two greys of the interface scale.
   */
  isOutOfStock?: boolean;
}

/** Marks what the shop recommends, in its colours. */
export function ProposalTagComponent({ businessId, isOutOfStock = false }: ProposalTagProps) {
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  // Shared by the border and the text, so the two can't drift apart.
  const line = isOutOfStock ? color.interface[100] : color.primaryContrast;
  return (
    <View
      style={{
        paddingHorizontal: Spacing.xxs,
        borderWidth: normalize(1),
        borderRadius: normalize(4),
        borderColor: line,
        backgroundColor: isOutOfStock ? color.interface[40] : color.primary,
      }}
    >
      <MyTextMediumXxs numberOfLines={1} style={{ color: line }}>
        {t('title_client_menu_proposal').toUpperCase()}
      </MyTextMediumXxs>
    </View>
  );
}

interface MenuNameProps {
  menu: OrderedMenu;
  /** Absent: as the menu's record says. */
  isAvailable?: boolean;
  businessId?: string;
  /** A proposal that is sold out is grey. */
  isOutOfStock?: boolean;
}

/**
 * The default for isAvailable is worked out from `menu`, so `menu` has to stay before it in the
 * destructuring. isAvailable affects the colour of the name and isOutOfStock that of the tag;
 * neither implies the other, so a caller who wants both changed has to pass both.
 */
export function MyMenuName({ menu, isAvailable = isMenuAvailable(menu), businessId, isOutOfStock }: MenuNameProps) {
  const { color } = useTheme();
  return (
    <MyRow style={{ flexShrink: 1, alignItems: 'center', gap: Spacing.xxs }}>
      {menu.is_proposal && <ProposalTagComponent businessId={businessId} isOutOfStock={isOutOfStock} />}
      <MyTextMediumSm
        autolink={false}
        numberOfLines={1}
        style={{ flexShrink: 1, color: color.text[isAvailable ? 80 : 60] }}
      >
        {menu.name}
      </MyTextMediumSm>
    </MyRow>
  );
}

interface OptionsProps {
  optionItemSelectedList?: readonly Pick<ChosenOption, 'id' | 'quantity' | 'name'>[];
  /**
   * Replaces the built-in text style entirely instead of adding to it, so size and colour have to
   * come with it.
   */
  valueStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  /**
   * Picks between the two built-in styles, and has no effect once valueStyle is given.
   */
  isOrder?: boolean;
}

/** "2 - Oat milk", one line for each option. */
export function OptionItemSelectedComponent(props: OptionsProps) {
  const { optionItemSelectedList = [], valueStyle, style, isOrder = true } = props;
  const { color } = useTheme();
  const inOrder = { fontSize: FontSizes.xs, color: color.text[60], marginTop: Spacing.xxxs };
  // For a list outside an order: larger, medium weight and in the secondary colour, with the size
  // depending on whether the window is a tablet's.
  const onItsOwn = {
    ...globalStyles.fontWeightMedium,
    fontSize: appWindow.isTablet ? FontSizes.md : FontSizes.xl,
    color: color.secondary,
  };
  // A missing name leaves the text after the dash empty, so a quantity of 2 gives "2 - ". An empty
  // list still draws the outer view with its style.
  return (
    <View style={style}>
      {optionItemSelectedList.map(({ id, quantity, name }) => (
        <MyText key={id} autolink={false} style={valueStyle ?? (isOrder ? inOrder : onItsOwn)}>
          {`${quantity} - ${name ?? ''}`}
        </MyText>
      ))}
    </View>
  );
}
