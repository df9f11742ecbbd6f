import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import type { GestureResponderEvent, StyleProp, ViewProps, ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { StarIcon } from './StarIcon';
import { ratingAt, starList, type StarType } from './stars';
import { stepKeys } from './stepKeys';

interface AnimationConfig {
  scale?: number;
  easing?: (value: number) => number;
  duration?: number;
  delay?: number;
}

interface StarRatingProps {
  rating?: number;
  maxStars?: number;
  starSize?: number;
  color?: string;
  emptyColor?: string;
  enableHalfStar?: boolean;
  enableSwiping?: boolean;
  onChange?: (rating: number) => void;
  /** Read-only; a touch calls `onPress` instead of rating. */
  isDisable?: boolean;
  onPress?: () => void;
  /** The scale animation of touched stars. */
  animationConfig?: AnimationConfig;
  /** Not needed: touches always call the latest handlers. */
  extraData?: unknown;
  style?: StyleProp<ViewStyle>;
  starStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

interface StarProps {
  type: StarType;
  size: number;
  color: string;
  isActive: boolean;
  animationConfig?: AnimationConfig;
  style?: StyleProp<ViewStyle>;
}

const spring = Easing.elastic(2);

function Star({ type, size, color, isActive, animationConfig, style }: StarProps) {
  const { scale = 1, easing = spring, duration = 300 } = animationConfig ?? {};
  const grown = useSharedValue(1);
  useEffect(() => {
    grown.set(withTiming(isActive ? scale : 1, { duration, easing }));
  }, [isActive, scale, duration, easing, grown]);
  const growth = useAnimatedStyle(() => ({ transform: [{ scale: grown.get() }] }), [grown]);
  return (
    <Animated.View pointerEvents="none" style={[{ marginHorizontal: normalize(2) }, style, growth]}>
      <StarIcon type={type} size={size} color={color} />
    </Animated.View>
  );
}

/** A row of stars that shows a rating and can take one from a tap or a swipe. */
export function StarRating(props: StarRatingProps) {
  const { rating, maxStars = 5, starSize = 32, enableHalfStar = false, enableSwiping = true } = props;
  const { color } = useTheme();
  const [width, setWidth] = useState(0);
  const [isTouched, setIsTouched] = useState(false);
  const filledColor = props.color ?? color.primary;

  const rate = ({ nativeEvent }: GestureResponderEvent) => {
    if (width === 0) return;
    if (props.isDisable) props.onPress?.();
    else props.onChange?.(ratingAt(nativeEvent.locationX, width, maxStars, enableHalfStar));
  };
  const touchEnd = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(touchEnd.current), []);
  const endTouch = () => {
    touchEnd.current = setTimeout(() => setIsTouched(false), props.animationConfig?.delay || 300);
  };
  const step = (by: 1 | -1) => {
    const smallest = enableHalfStar ? 0.5 : 1;
    props.onChange?.(Math.min(Math.max((rating ?? 0) + by * smallest, smallest), maxStars));
  };

  /** Otherwise a touch belongs to what is around the stars: a row that can be pressed, or a list that scrolls. */
  const takesTouches = () => !props.isDisable || !!props.onPress;

  const picture: ViewProps = { role: 'img', accessible: true };
  const slider: ViewProps = {
    role: 'slider',
    'aria-valuemin': 0,
    'aria-valuemax': maxStars,
    'aria-valuenow': rating ?? 0,
    ...stepKeys(step),
  };

  return (
    <View
      aria-label={`${rating ?? 0} / ${maxStars}`}
      {...(props.isDisable ? picture : slider)}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponderCapture={takesTouches}
      onMoveShouldSetResponderCapture={takesTouches}
      onResponderGrant={event => {
        rate(event);
        setIsTouched(true);
      }}
      onResponderMove={event => {
        if (enableSwiping) rate(event);
      }}
      onResponderRelease={endTouch}
      onResponderTerminate={endTouch}
      style={[{ flexDirection: 'row', alignSelf: 'flex-start', marginStart: normalize(-2) }, props.style]}
      testID={props.testID}
    >
      {starList(rating, maxStars).map((type, index) => (
        <Star
          // oxlint-disable-next-line react/no-array-index-key -- a star is its place
          key={index}
          type={type}
          size={starSize}
          color={type === 'empty' ? (props.emptyColor ?? filledColor) : filledColor}
          isActive={isTouched && (rating ?? 0) - index >= 0.5}
          animationConfig={props.animationConfig}
          style={props.starStyle}
        />
      ))}
    </View>
  );
}
