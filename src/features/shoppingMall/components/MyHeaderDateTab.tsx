import { useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { DateInput } from '@/core/utils/dates';
import { MyDateRange } from '@/features/shops/ordering/components/MyDateRange';
import { DateRangeType } from '@/features/shops/ordering/constants/dateRangeType';
import { makeDateRangeData } from '@/features/shops/ordering/functions/dateRanges';

interface HeaderDateTabProps {
  title: string;
  headerColor: string;
  rightHeaderComponent?: ReactNode;
  onRightPress?: () => void;
  /** Hears of every range, the first one too. */
  onDateChange: (fromDate: DateInput, toDate: DateInput) => void;
}

/** A header with tabs for a week, a month, a year or any other range, and the range itself. */
export function MyHeaderDateTab(props: HeaderDateTabProps) {
  const { color } = useTheme();
  const { top } = useSafeAreaInsets();
  const [selected, setSelected] = useState<DateRangeType>(DateRangeType.WEEK);
  const light = color.text[0];
  return (
    <View style={[styles.header, { paddingTop: top, backgroundColor: props.headerColor }]}>
      <MyHeader
        hideLine
        title={props.title}
        showTitleIcon={false}
        backColor={light}
        titleTextStyle={{ color: light }}
        rightCustomComponent={props.rightHeaderComponent}
        onRightPress={props.onRightPress}
      />
      <View role="tablist" style={styles.tabs}>
        {makeDateRangeData().map(({ type, name }) => {
          const isSelected = type === selected;
          return (
            <MyTouchableOpacity
              key={type}
              role="tab"
              aria-selected={isSelected}
              onPress={() => setSelected(type)}
              style={[styles.tab, { borderColor: light }, isSelected && { backgroundColor: light }]}
            >
              <MyTextMediumXs
                autolink={false}
                numberOfLines={1}
                adjustsFontSizeToFit
                style={{ color: isSelected ? color.text[100] : light }}
              >
                {name}
              </MyTextMediumXs>
            </MyTouchableOpacity>
          );
        })}
      </View>
      <MyDateRange
        type={selected}
        onDateRangeChanged={({ fromDate, toDate }, type) => {
          setSelected(type);
          props.onDateChange(fromDate, toDate);
        }}
        style={styles.range}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingBottom: Spacing.sm },
  tabs: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingTop: Spacing.xxs },
  tab: {
    flex: 1,
    height: normalize(34),
    paddingHorizontal: Spacing.xxs,
    borderWidth: 1,
    borderRadius: normalize(6),
    ...globalStyles.center,
  },
  range: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
});
