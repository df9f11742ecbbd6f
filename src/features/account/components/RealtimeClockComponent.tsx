import { useEffect, useState } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { getTimeByTimezone } from '@/core/i18n/countries';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface RealtimeClockProps {
  /** IANA name; without one, the device's own time. */
  timezone?: string;
  /** Of each digit's tile. */
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

export const tintedTile: TextStyle = { backgroundColor: '#F6F3FC', borderRadius: normalize(2) };

/** Of "HH:mm", each on a tile of its own. */
const PLACES = ['ten hours', 'hours', ':', 'ten minutes', 'minutes'];

/** The time there, right now. It is drawn again only when a minute has passed. */
export function RealtimeClockComponent({ timezone, textStyle, style }: RealtimeClockProps) {
  const { color } = useTheme();
  const [time, setTime] = useState(() => getTimeByTimezone(timezone));

  useEffect(() => {
    const look = () => setTime(getTimeByTimezone(timezone));
    look();
    const timer = setInterval(look, 1000);
    return () => clearInterval(timer);
  }, [timezone]);

  const tile: TextStyle = {
    color: color.interface[80],
    fontSize: FontSizes.xs,
    paddingHorizontal: Spacing.xxxs,
    marginHorizontal: normalize(0.5),
  };
  return (
    <View role="timer" aria-label={time} style={[{ flexDirection: 'row', alignItems: 'center' }, style]}>
      {PLACES.map((place, position) => (
        <MyText
          key={place}
          aria-hidden
          autolink={false}
          style={[tile, textStyle, place === ':' && { backgroundColor: 'transparent' }]}
        >
          {time[position]}
        </MyText>
      ))}
    </View>
  );
}
