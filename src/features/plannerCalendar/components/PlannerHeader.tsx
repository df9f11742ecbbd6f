import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Search from 'lucide-react-native/icons/search';
import Settings from 'lucide-react-native/icons/settings';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextBoldXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMYYYY, getDate, type DateInput } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { FIRST_MONTH, LAST_MONTH_END } from '../functions/monthGrid';

interface PlannerHeaderProps {
  /** A day of the month on show. */
  month: DateInput;
  onPickMonth: (date: Date) => void;
  onChangeMonth: (by: -1 | 1) => void;
  onToday: () => void;
}

const openSearch = () =>
  requireLoginAndRun(() => navigate(ScreenConstant.COMBINE_SEARCH_SCREEN, { prioritySearch: [SEARCH_TAB.PLANNER] }));

const openSettings = () => requireLoginAndRun(() => navigate(ScreenConstant.VERERIZI_HOLIDAY_SETTING_SCREEN, {}));

const ICON = normalize(22);

interface HeaderButtonProps {
  label: string;
  onPress: () => void;
  Icon?: ComponentType<{ size: number; color: string }>;
  /** Off where quick presses must all count. */
  hasDebounce?: boolean;
}

function HeaderButton({ label, Icon, ...props }: HeaderButtonProps) {
  const { color } = useTheme();
  return (
    <MyIconButton
      {...props}
      aria-label={label}
      icon={Icon && <Icon size={ICON} color={color.text[100]} />}
      style={styles.button}
    />
  );
}

/** A calendar page with today's number. It lies under its button: as a part of it, the number would belong to its name. */
function TodayIcon() {
  const { color } = useTheme();
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, globalStyles.center]}>
      <View style={[styles.todayIcon, { borderColor: color.text[100] }]}>
        <MyTextBoldXs autolink={false} style={styles.todayNumber}>
          {Number(useToday().slice(-2))}
        </MyTextBoldXs>
      </View>
    </View>
  );
}

/** The header of the planner's month and day. */
export function PlannerHeader({ month, onPickMonth, onChangeMonth, onToday }: PlannerHeaderProps) {
  const { color } = useTheme();
  const { t } = useTranslation();

  const chooseMonth = () =>
    openModal(ModalName.SCROLL_DATE_TIME_PICKER_MODAL, {
      initialValue: getDate(month),
      minimumDate: FIRST_MONTH,
      maximumDate: LAST_MONTH_END,
      onSelectDateTime: onPickMonth,
    });

  return (
    <View style={styles.header}>
      <HeaderButton label={t('label_app_back')} Icon={ArrowLeft} onPress={goBack} />
      <View style={styles.month}>
        <HeaderButton
          label={t('label_picker_previous_month')}
          Icon={ChevronLeft}
          hasDebounce={false}
          onPress={() => onChangeMonth(-1)}
        />
        <View role="heading">
          <MyTouchableOpacity onPress={chooseMonth} style={styles.title}>
            <MyTextBold autolink={false} numberOfLines={1} style={styles.titleText}>
              {formatDateMMYYYY(month)}
            </MyTextBold>
            <ChevronDown size={normalize(14)} color={color.text[80]} />
          </MyTouchableOpacity>
        </View>
        <HeaderButton
          label={t('label_picker_next_month')}
          Icon={ChevronRight}
          hasDebounce={false}
          onPress={() => onChangeMonth(1)}
        />
      </View>
      <HeaderButton label={t('title_app_search')} Icon={Search} onPress={openSearch} />
      <View>
        <TodayIcon />
        <HeaderButton label={t('title_app_date_today')} onPress={onToday} />
      </View>
      <HeaderButton label={t('title_vererizi_holiday_setting')} Icon={Settings} onPress={openSettings} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', height: HeaderSize, paddingHorizontal: Spacing.xxs },
  month: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  button: { width: normalize(38), height: normalize(44), ...globalStyles.center },
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxxs, paddingVertical: Spacing.xs },
  titleText: { fontSize: FontSizes.lg, marginTop: 0, paddingBottom: 0 },
  todayIcon: {
    width: normalize(21),
    height: normalize(21),
    borderWidth: normalize(1.8),
    borderTopWidth: normalize(4),
    borderRadius: normalize(5),
    ...globalStyles.center,
  },
  todayNumber: { marginTop: 0, paddingBottom: 0, fontSize: normalize(10), lineHeight: normalize(13) },
});
