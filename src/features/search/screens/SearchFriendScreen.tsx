/*
 * Offers three ways to befriend somebody: a button in the header opens the scanner, a row opens
 * the people nearby, and a framed box shows the person's own code. The screen keeps no state and
 * takes no params. The two actions live in functions of other features, and this code just ties
 * them to presses.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import ScanLine from 'lucide-react-native/icons/scan-line';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getDynamicLink } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openPeopleNearby } from '@/features/friends/data/openPeopleNearby';
import { usePositionReport } from '@/features/friends/hooks/usePositionReport';
import { MyQrComponent } from '@/features/qr/components/MyQrComponent';
import { openScanner } from '@/features/qr/data/openScanner';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SEARCH_FRIEND_SCREEN]: NoParams;
  }
}

/** Ways to find friends: nearby, by the own code, by scanning another's. No screen leads here yet. */
export function SearchFriendScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Called as the screen renders, not from the press on the row, so it is at work even if nobody
  // opens the people nearby.
  usePositionReport();
  // The link in the code is read anew at each render, but nothing here subscribes to it: a link
  // stored later shows at the next render. The press handler drops the promise of
  // openPeopleNearby, so a failure has to be dealt with in there.
  return (
    <TitledScreen
      title={t('title_add_friend')}
      rightLabel={t('title_search_friend_scan_qr')}
      rightCustomComponent={<ScanLine size={normalize(22)} color={color.text[80]} />}
      onRightPress={openScanner}
    >
      <MyTouchableOpacity onPress={() => void openPeopleNearby()} style={styles.row}>
        <View style={[styles.icon, { backgroundColor: color.primaryLight }]}>
          <MapPin size={normalize(20)} color={color.primary} />
        </View>
        <MyTextMedium>{t('title_search_friend_near_here')}</MyTextMedium>
      </MyTouchableOpacity>
      <MyDivider />
      <View style={[styles.own, { borderColor: color.primary }]}>
        <MyTextBold>{t('title_search_friend_my_qr')}</MyTextBold>
        <MyQrComponent qrCodeString={getDynamicLink()} />
      </View>
    </TitledScreen>
  );
}

/**
 * Width, height and radius of the icon's backing all come from this one value, so that it stays a
 * circle at any size: a side of 40 gives a radius of 20.
 */
const SIZE = normalize(40);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  icon: { ...globalStyles.center, width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
  own: {
    alignItems: 'center',
    gap: Spacing.sm,
    margin: Spacing.md,
    padding: Spacing.xsl,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: normalize(12),
  },
});
