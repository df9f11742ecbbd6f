import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getTimeByTimezone } from '@/core/i18n/countries';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useInterval } from '@/core/utils/hooks/useInterval';

/** The time where the person lives, and what they say of themselves. */
export function WallClock({ timezone, status }: { timezone?: string; status?: string }) {
  const { color } = useTheme();
  const [time, setTime] = useState(() => getTimeByTimezone(timezone));
  useInterval(() => setTime(getTimeByTimezone(timezone)), 1000);
  return (
    <>
      <View style={[styles.clock, { backgroundColor: color.text[125] }]}>
        <MyTextBold style={{ color: color.secondaryYellow, fontSize: FontSizes.lg }}>{time}</MyTextBold>
      </View>
      {status ? (
        <View style={[styles.status, { backgroundColor: color.interface[0] }]}>
          <MyTextXs autolink={false} numberOfLines={5}>
            {status}
          </MyTextXs>
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  clock: { alignItems: 'center', borderRadius: 8, paddingVertical: Spacing.xs },
  status: { borderRadius: 4, padding: Spacing.xs },
});
