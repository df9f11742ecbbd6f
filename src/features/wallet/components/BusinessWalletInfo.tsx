/*
 * Draws one row with a business's point balance on the left and a button to the top-up screen on
 * the right. The balance and the business's state come from two separate hooks that are both given
 * the same businessId, so either can arrive before the other. The state only decides whether the
 * button can be pressed. The screen that embeds the row passes in whether to show the shortage
 * message under the balance.
 */
import CirclePlus from 'lucide-react-native/icons/circle-plus';
import Wallet from 'lucide-react-native/icons/wallet';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { ButtonSize, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { BusinessStatus } from '@/features/shops/business/constants/businessStatus';
import { useBusinessDetail } from '@/features/shops/business/hooks/useBusinessDetail';
import { formatPoint } from '../functions/formatPoint';
import { useFetchWalletBalance } from '../hooks/useFetchWalletBalance';

interface BusinessWalletInfoProps {
  businessId?: string;
  /**
   * Adds the message about too few points under the balance. It doesn't lock the button, so the
   * person can still top up.
   */
  showErrorPoint?: boolean;
  needFetchBalance?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A business's points, with a way to buy more. */
export function BusinessWalletInfo({ businessId, showErrorPoint, needFetchBalance, style }: BusinessWalletInfoProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const points = useFetchWalletBalance(businessId, needFetchBalance ?? false);
  const { business } = useBusinessDetail(businessId, false);
  // Without a loaded business the comparison is undefined with SUSPENSE, which is false, so the
  // button stays open until the detail says otherwise. The icon's colour follows the same flag as
  // the button.
  const isLocked = business?.state === BusinessStatus.SUSPENSE;
  return (
    <View style={[styles.box, { backgroundColor: color.background.secondary }, style]}>
      <Wallet size={normalize(20)} color={color.interface[80]} />
      <View style={styles.texts}>
        <View style={styles.balance}>
          <MyTextSm>{t('title_business_wallet_balance_title')}</MyTextSm>
          <MyTextBoldSm>{formatPoint(points)}</MyTextBoldSm>
        </View>
        <FieldError text={showErrorPoint ? t('invalid_channel_list_not_enough_point') : undefined} />
      </View>
      <MyPrimaryButton
        title={t('btn_channel_list_deposit_point')}
        heightType={ButtonSize.xs}
        styleButton={{ gap: Spacing.xxs, paddingHorizontal: Spacing.sm }}
        disable={isLocked}
        iconRight={<CirclePlus size={normalize(16)} color={isLocked ? color.text[60] : color.primaryContrast} />}
        onPress={() => navigate(ScreenConstant.WALLET_TOP_UP_SCREEN, { businessId })}
      />
    </View>
  );
}

/**
 * The texts take the width that the icon and the button leave. A long balance wraps below its
 * title.
 */
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    padding: Spacing.sm,
    borderRadius: RadiusSizes.md,
  },
  texts: { flex: 1 },
  balance: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xxs },
});
