import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { MyImage } from '@/core/ui/images/MyImage';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { BANNER_HEIGHT } from '@/features/chat/components/roomSizes';

/** The cover of a group that has none: hills in the app's colour. */
function BgChatOption() {
  const { color } = useTheme();
  return (
    <Svg testID="bg_chat_option" width="100%" height="100%" viewBox="0 0 375 188" preserveAspectRatio="xMidYMid slice">
      <Rect width={375} height={188} fill={color.primaryLight} />
      <Circle cx={78} cy={118} r={26} fill={color.interface[0]} opacity={0.7} />
      <Path d="M0 140q70-38 150-10t225-34v92H0z" fill={color.primary} opacity={0.18} />
      <Path d="M0 160q110 22 205-12t170 0v40H0z" fill={color.primary} opacity={0.28} />
    </Svg>
  );
}

/** A group's cover, across the full width. */
export const CoverPicture = ({ source }: { source?: string | null }) => (
  <View aria-hidden style={styles.cover}>
    <MyImage source={source} containerStyle={styles.cover} childrenError={<BgChatOption />} />
  </View>
);

const styles = StyleSheet.create({ cover: { width: '100%', height: BANNER_HEIGHT } });
