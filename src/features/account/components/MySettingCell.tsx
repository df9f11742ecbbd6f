import ALargeSmall from 'lucide-react-native/icons/a-large-small';
import Bell from 'lucide-react-native/icons/bell';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CircleUserRound from 'lucide-react-native/icons/circle-user-round';
import FileText from 'lucide-react-native/icons/file-text';
import Globe from 'lucide-react-native/icons/globe';
import Headset from 'lucide-react-native/icons/headset';
import Info from 'lucide-react-native/icons/info';
import KeyRound from 'lucide-react-native/icons/key-round';
import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import LogOut from 'lucide-react-native/icons/log-out';
import Megaphone from 'lucide-react-native/icons/megaphone';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Star from 'lucide-react-native/icons/star';
import UserRoundX from 'lucide-react-native/icons/user-round-x';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TouchableOpacityProps } from 'react-native';
import { getCountryCode } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { FontSizes, InputHeight, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { SettingItemType } from '../constants/settingItems';

const ICON = normalize(20);

const icons: { [Item in SettingItemType]?: typeof Bell } = {
  [SettingItemType.information]: CircleUserRound,
  [SettingItemType.loginAndSecure]: ShieldCheck,
  [SettingItemType.advertiseInProfile]: Megaphone,
  [SettingItemType.fontSizeSetting]: ALargeSmall,
  [SettingItemType.language]: Globe,
  [SettingItemType.notification]: Bell,
  [SettingItemType.personal]: LockKeyhole,
  [SettingItemType.introduction]: Info,
  [SettingItemType.supportCenter]: Headset,
  [SettingItemType.termsService]: FileText,
  [SettingItemType.settingLogout]: LogOut,
  [SettingItemType.changePassword]: KeyRound,
  [SettingItemType.deleteAccount]: UserRoundX,
  [SettingItemType.settingReview]: Star,
};

/** What ends something stands out. */
const endings = new Set<SettingItemType>([SettingItemType.settingLogout, SettingItemType.deleteAccount]);

interface MySettingCellProps {
  title: string;
  type: SettingItemType;
  onPress: (type: SettingItemType) => void;
  badge?: number | boolean;
  /** Says that there is news, not how much. */
  isDotBadge?: boolean;
  hasIcon?: boolean;
  /** With both bounds, the title follows the size that the person has chosen for texts. */
  minFontSize?: number;
  maxFontSize?: number;
  PressableComponent?: ComponentType<TouchableOpacityProps>;
}

function CellBadge({ badge = 0, isDotBadge }: Pick<MySettingCellProps, 'badge' | 'isDotBadge'>) {
  const { color } = useTheme();
  const count = Number(badge);
  if (!(count > 0)) return null;
  if (isDotBadge) return <View style={[styles.dot, { backgroundColor: color.accents.primary }]} />;
  return <MyBadge badge={formatMaxNumber(count)} />;
}

/** A row of the settings. */
export function MySettingCell(props: MySettingCellProps) {
  const { type, hasIcon = true, minFontSize, maxFontSize, PressableComponent = MyTouchableOpacity } = props;
  const { color } = useTheme();
  const { language } = useTranslation();
  const Icon = icons[type];
  return (
    <PressableComponent role="button" onPress={() => props.onPress(type)} style={styles.cell}>
      {hasIcon && <View style={styles.icon}>{Icon && <Icon size={ICON} color={color.interface[80]} />}</View>}
      <MyText
        autolink={false}
        numberOfLines={1}
        enableScaleFont={Boolean(minFontSize && maxFontSize)}
        minFontSize={minFontSize}
        maxFontSize={maxFontSize}
        style={[styles.title, { color: endings.has(type) ? color.accents.primary : color.text[80] }]}
      >
        {props.title}
      </MyText>
      <CellBadge badge={props.badge} isDotBadge={props.isDotBadge} />
      {type === SettingItemType.language && <CountryFlag code={getCountryCode(language)} width={ICON} height={ICON} />}
      <ChevronRight size={ICON} color={color.interface[60]} />
    </PressableComponent>
  );
}

const styles = StyleSheet.create({
  cell: {
    minHeight: InputHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xsm,
    paddingHorizontal: Spacing.md,
  },
  icon: { width: ICON },
  title: { flex: 1, fontSize: FontSizes.md },
  dot: { width: normalize(8), height: normalize(8), borderRadius: normalize(4) },
});
