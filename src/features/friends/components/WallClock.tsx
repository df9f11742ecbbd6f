/*
 * Shows a running clock for a time zone and, below it, a status text if there is one. The time is
 * kept as state and replaced once a second, which also redraws the label for screen readers.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getTimeByTimezone } from '@/core/i18n/countries';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useInterval } from '@/core/utils/hooks/useInterval';
import { DigitalTime } from './DigitalTime';

/** The time where the person lives, and what they say of themselves. */
export function WallClock({ timezone, status }: { timezone?: string; status?: string }) {
  const { color } = useTheme();
  // Worked out for the first render, so that the clock doesn't stay blank until the first tick.
  const [time, setTime] = useState(() => getTimeByTimezone(timezone));
  useInterval(() => setTime(getTimeByTimezone(timezone)), 1000);
  // The status is tested with a ternary because "&&" would yield an empty string as a child, and
  // React Native doesn't allow text outside a Text component.
  return (
    <>
      <View role="timer" aria-label={time} style={[styles.clock, { backgroundColor: color.text[125] }]}>
        <DigitalTime time={time} height={normalize(22)} color={color.secondaryYellow} />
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
  clock: { alignItems: 'center', borderRadius: 8, paddingVertical: Spacing.xsm },
  status: { borderRadius: 6, padding: Spacing.xs },
});
