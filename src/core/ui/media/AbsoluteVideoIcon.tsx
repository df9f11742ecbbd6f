import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { isVideo } from '@/core/utils/files/kinds';
import { globalStyles } from '../globalStyles';
import { normalize } from '../sizes';
import { PlayButton } from './PlayButton';

interface AbsoluteVideoIconProps {
  url?: string | null;
  iconSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** If `url` is a video, dims the parent's picture and shows a play icon on it. */
export function AbsoluteVideoIcon({ url, iconSize = normalize(50), style }: AbsoluteVideoIconProps) {
  if (!isVideo(url)) return null;
  return (
    <View pointerEvents="none" style={[StyleSheet.absoluteFill, globalStyles.center, styles.dim, style]}>
      <PlayButton isShow size={iconSize} />
    </View>
  );
}

const styles = StyleSheet.create({ dim: { backgroundColor: 'rgba(0,0,0,0.3)' } });
