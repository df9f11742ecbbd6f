/*
 * Shows a business's advertising picture beside the limits on who sees its vouchers: gender, age
 * and distance. Each limit is turned into a text first, and those that come out empty are dropped.
 * With no limit, no picture and no `onPress` the card isn't drawn at all; with `onPress` it stays
 * even when empty, so that there is something to press.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherSettings } from '@/core/network/answers/vouchers';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { getGenderName } from '@/features/friends/functions/genderNames';
import { getDistance, getRangerAge } from '../functions/audienceTexts';

interface AdsVoucherProps {
  adsVoucher?: VoucherSettings;
  /**
   * Gets the same settings that are shown. Without it the card can't be pressed and has no arrow.
   */
  onPress?: (adsVoucher?: VoucherSettings) => void;
  style?: StyleProp<ViewStyle>;
}

/** Who sees a business's vouchers. */
export function AdsVoucherItem({ adsVoucher, onPress, style }: AdsVoucherProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Each name is the translation key of a line and each value the text put into it. The lines
  // appear in the order written here.
  const audience = {
    title_voucher_manager_ads_info_gender: getGenderName(adsVoucher?.voucher_gender, true),
    title_voucher_manager_ads_info_age: getRangerAge(adsVoucher?.voucher_min_age, adsVoucher?.voucher_max_age),
    title_voucher_manager_ads_info_distance: getDistance(adsVoucher?.voucher_distance),
  };
  // An empty text means that this limit has nothing to show. If only the age gives a text, one
  // line is left.
  const limits = Object.entries(audience).filter(([, limit]) => limit);
  // Everybody sees them, and nothing can be changed.
  if (!limits.length && !adsVoucher?.advertising_image && !onPress) return null;
  return (
    <MyTouchableOpacity
      disabled={!onPress}
      onPress={() => onPress?.(adsVoucher)}
      style={[styles.card, { borderColor: color.interface[30] }, style]}
    >
      <View style={styles.row}>
        <MyTextBoldSm style={styles.fill}>{t('title_voucher_manager_ads_info')}</MyTextBoldSm>
        {onPress && <ChevronRight size={normalize(20)} color={color.interface[60]} />}
      </View>
      <View style={styles.row}>
        <MyImage
          source={getPhotoUrl(adsVoucher?.advertising_image)}
          containerStyle={styles.picture}
          childrenError={<ErrorImageDefault />}
        />
        <View style={styles.lines}>
          {limits.map(([key, limit]) => (
            <MyTextXs key={key} autolink={false} numberOfLines={1}>
              {t(key).format(limit)}
            </MyTextXs>
          ))}
        </View>
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * Used for the picture and as the least height of the lines beside it, so that one or two lines
 * spread over the picture's full height.
 */
const PICTURE = normalize(60);
const styles = StyleSheet.create({
  card: { gap: Spacing.xs, padding: Spacing.sm, borderWidth: 1, borderRadius: RadiusSizes.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  fill: { flex: 1 },
  picture: { width: PICTURE, height: PICTURE, borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  lines: { flex: 1, minHeight: PICTURE, justifyContent: 'space-evenly' },
});
