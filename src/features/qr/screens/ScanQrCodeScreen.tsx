/*
 * Shows the camera preview with a mask over it, a header and a button for choosing a picture
 * instead. The route's params go straight to `useScanning`, which decides when the camera may run
 * and what happens to a code. Codes from the preview and pictures from the button both end there,
 * so the screen itself keeps no scanning state.
 */
import Images from 'lucide-react-native/icons/images';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { scanner } from '@/core/platform/scanner';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInView } from '@/core/ui/useIsInFront';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { QrCodeMask } from '../components/QrCodeMask';
import { ChangeQrType } from '../constants/changeQrType';
import { useScanning, type ScanParams } from '../hooks/useScanning';

/**
 * Ties this route name to `ScanParams`, so that `useRouteParams` below returns typed params.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SCAN_QRCODE_SCREEN]: ScanParams;
  }
}

/**
 * Size of the mask's corner pieces. Two of them side by side are also the smallest side the window
 * may have in portrait.
 */
const EDGE = normalize(60);
/** What the mask's bands need for the person's own code to stay above the button. */
const BANDS = normalize(345);

export function ScanQrCodeScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { width, height, isLandscape } = useWindowInfo();
  const params = useRouteParams(ScreenConstant.SCAN_QRCODE_SCREEN);
  const { camera, onCodes, onChoosePicker } = useScanning(params);
  // Only switches the moving line of the mask. The camera follows `camera.mayRun` instead.
  const isInView = useIsInView();
  // With sizes left unscaled, a portrait window of 400 by 800 gives min(320, max(455, 120)) = 320.
  // At a height of 500 the bands leave 155, and at 400 they would leave 55, so the lower limit of
  // 120 applies. Landscape takes 60% of the height.
  const side = isLandscape ? 0.6 * height : Math.min(0.8 * width, Math.max(height - BANDS, 2 * EDGE));

  return (
    <View style={styles.screen}>
      {camera.mayRun && <scanner.View onCodes={onCodes} onUnavailable={camera.onUnavailable} />}
      <QrCodeMask
        width={side}
        height={side}
        lineColor="red"
        showLineAnimated={isInView}
        edgeWidth={EDGE}
        edgeHeight={EDGE}
        bottomTitle={t('title_scan_qrcode_desc')}
      />
      <View style={{ marginTop: top }}>
        <MyHeader
          title={t('title_scan_qrcode')}
          showTitleIcon={false}
          hideLine
          backColor="white"
          titleTextStyle={styles.white}
          style={styles.header}
        />
        {params.type === ChangeQrType.ADMIN_CHANGE_PRODUCT_QR && (
          <MyTextSmWhite style={styles.subtitle}>{t('title_qrcode_scanner_change_qrcode')}</MyTextSmWhite>
        )}
      </View>
      <MyPrimaryButton
        title={t('title_scan_qrcode_choose_image_library')}
        icon={<Images size={normalize(20)} color={color.primaryContrast} />}
        onPress={onChoosePicker}
        style={{ marginHorizontal: Spacing.md, marginBottom: bottom + Spacing.sm }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'space-between', overflow: 'hidden', backgroundColor: '#1A1A1A' },
  header: { backgroundColor: 'transparent' },
  white: { color: 'white' },
  subtitle: { textAlign: 'center' },
});
