/*
 * Draws a round map button whose needle picture turns with a shared rotation value. The angle is
 * read inside an animated style, so a new angle turns the picture without a React render. The
 * button around it stays upright. The press goes to the owner, and nothing here writes the
 * rotation.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, withTiming, type SharedValue } from 'react-native-reanimated';
import Svg, { Circle, Path } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { controlStyles } from './controlStyles';

interface CompassIconProps {
  /** Degrees clockwise by which the picture is turned. */
  rotation: SharedValue<number>;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export function CompassIcon({ rotation, onPress, style }: CompassIconProps) {
  const { t } = useTranslation();
  // A new angle starts a 100 ms timing that runs straight between the two numbers and doesn't wrap
  // at 360. Going from 350 to 0 would spin back through almost a full turn, so the owner has to
  // pass 360 instead.
  const turned = useAnimatedStyle(
    () => ({ transform: [{ rotate: withTiming(`${rotation.get()}deg`, { duration: 100 }) }] }),
    [rotation],
  );
  return (
    <MyTouchableOpacity aria-label={t('label_map_face_north')} onPress={onPress} style={[controlStyles.button, style]}>
      <Animated.View style={[styles.picture, turned]}>
        <Svg width="100%" height="100%" viewBox="0 0 24 24">
          <Path d="M12 2l4 10H8z" fill="#E5484D" />
          <Path d="M12 22l-4-10h8z" fill="#B9B4C7" />
          <Circle cx={12} cy={12} r={1.6} fill="white" />
        </Svg>
      </Animated.View>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({ picture: { width: normalize(26), height: normalize(26) } });
