/*
 * Draws a link as a tappable QR code, with an optional invite button below it. Tapping the code
 * goes to the referral code screen, while the button passes the same link to inviteToApp.
 * QrCodeMask reuses the component without the button, for the small code under the scanner's hint.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { QrCode } from '@/core/ui/images/QrCode';
import { normalize, Spacing } from '@/core/ui/sizes';
import { inviteToApp } from '../data/inviteToApp';

interface MyQrComponentProps {
  /**
   * Without a link nothing is drawn, not even the button.
   */
  qrCodeString?: string | null;
  /** Including the white margin. */
  size?: number;
  isShowButton?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The default side covers the margin too: the QrCode gets normalize(160) less two times
 * Spacing.xls, and Spacing.xls as its quiet zone.
 */
const CODE = normalize(160);

/** The person's own link as a QR code. */
export function MyQrComponent({ qrCodeString, size = CODE, isShowButton = true, style }: MyQrComponentProps) {
  const { t } = useTranslation();
  if (!qrCodeString) return null;
  return (
    <View style={[styles.column, style]}>
      <MyTouchableOpacity
        aria-label={t('title_search_friend_my_qr')}
        onPress={() => navigate(ScreenConstant.MY_REFERRAL_CODE_SCREEN)}
      >
        <QrCode text={qrCodeString} size={size - 2 * Spacing.xls} quietZone={Spacing.xls} />
      </MyTouchableOpacity>
      {isShowButton && (
        <MyPrimaryTextButton
          title={t('title_search_friend_invite_friend')}
          onPress={() => void inviteToApp(qrCodeString)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignItems: 'center', gap: Spacing.sm } });
