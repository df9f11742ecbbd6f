/*
 * Holds the small pieces vouchers are drawn with: themed text styles, a row, and the discount
 * badge. The texts take their colours from the theme through `styled`, and the badge puts its text
 * in the contrast colour on a primary background.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewProps, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { styled } from '@/core/ui/layout/styled';
import { FontSizes, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText, type MyTextProps } from '@/core/ui/text/MyText';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export const TitleSaleOff = styled<MyTextProps, TextStyle>(MyTextMedium, ({ color }) => ({
  color: color.primaryContrast,
  fontSize: FontSizes.xxs,
}));

/** The other texts of a voucher. */
export const TitleItemFree = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.text[60],
  fontSize: FontSizes.xs,
}));
export const TitleItemViewDetail = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({ color: color.primary }));

/** A line of a voucher. */
export const ViewVoucher = styled<ViewProps, ViewStyle>(View, { flexDirection: 'row', alignItems: 'center' });

interface SaleOffProps {
  /** The discount, as `getSaleOffDisplay` gives it. */
  text: string;
  /**
   * Applied after the badge's own styles, so it wins. The voucher detail uses this to centre the
   * badge in its row.
   */
  style?: StyleProp<ViewStyle>;
}

/** The badge that says what a voucher takes off. */
export function SaleOffComponent({ text, style }: SaleOffProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: color.primary }, style]}>
      <TitleSaleOff autolink={false} numberOfLines={1}>
        {t('title_product_sale_off').format(text)}
      </TitleSaleOff>
    </View>
  );
}

/**
 * `alignSelf` keeps the badge as wide as its text; in a column it would otherwise stretch across
 * the parent.
 */
const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: Spacing.xls,
    paddingVertical: Spacing.xxxs,
    borderRadius: RadiusSizes.xs,
  },
});
