import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Gift from 'lucide-react-native/icons/gift';
import IdCard from 'lucide-react-native/icons/id-card';
import MapPinHouse from 'lucide-react-native/icons/map-pin-house';
import Megaphone from 'lucide-react-native/icons/megaphone';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Store from 'lucide-react-native/icons/store';
import Wallet from 'lucide-react-native/icons/wallet';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showDevelopingAlert } from '@/core/utils/feedback';

export const MoreFeatureType = {
  SHOPPING: 'SHOPPING',
  MY_SELLING: 'MY_SELLING',
  WALLET: 'WALLET',
  GIFT: 'GIFT',
  PLANER: 'PLANER',
  BUSINESS_CARD: 'BUSINESS_CARD',
  ADDRESS: 'ADDRESS',
  ADVERTISEMENT: 'ADVERTISEMENT',
  MORNING_CALL: 'MORNING_CALL',
} as const;
export type MoreFeatureType = (typeof MoreFeatureType)[keyof typeof MoreFeatureType];

interface Feature {
  Icon: typeof Gift;
  title: string;
  open: () => void;
}

const notYet = () => showDevelopingAlert();

const features: Partial<Record<MoreFeatureType, Feature>> = {
  SHOPPING: {
    Icon: ShoppingBag,
    title: 'title_more_feature_shopping',
    open: () => navigate(ScreenConstant.TOVIK_ORDER_HISTORY_SCREEN),
  },
  MY_SELLING: { Icon: Store, title: 'title_more_feature_my_selling', open: notYet },
  WALLET: {
    Icon: Wallet,
    title: 'title_more_feature_wallet',
    open: () => navigate(ScreenConstant.WALLET_MANAGER_SCREEN),
  },
  GIFT: { Icon: Gift, title: 'title_more_feature_gift', open: notYet },
  PLANER: {
    Icon: CalendarDays,
    title: 'title_more_feature_planner',
    open: () => navigate(ScreenConstant.VERERIZI_TASK_MONTH_SCREEN),
  },
  BUSINESS_CARD: {
    Icon: IdCard,
    title: 'title_more_feature_business_card',
    open: () => navigate(ScreenConstant.BUSINESS_CARD_LIST_SCREEN),
  },
  ADDRESS: {
    Icon: MapPinHouse,
    title: 'title_more_feature_address',
    open: () => navigate(ScreenConstant.CHOOSE_ADDRESS_SCREEN, { isChooseAddress: false }),
  },
  ADVERTISEMENT: { Icon: Megaphone, title: 'title_more_feature_advertisement', open: notYet },
};

/** One entry of the grid, half a row wide. */
export function MoreFeature({ type }: { type: MoreFeatureType }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const feature = features[type];
  return (
    <MyTouchableOpacity style={styles.entry} onPress={feature?.open}>
      {feature && (
        <>
          <feature.Icon size={normalize(24)} color={color.text[80]} strokeWidth={1.6} />
          <MyTextSm numberOfLines={2} style={styles.title}>
            {t(feature.title)}
          </MyTextSm>
        </>
      )}
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  entry: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: normalize(52),
    padding: Spacing.xs,
    gap: Spacing.xs,
  },
  title: { flex: 1 },
});
