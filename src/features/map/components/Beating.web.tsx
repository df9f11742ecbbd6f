/*
 * Turns the same beat table into CSS keyframes, so the browser scales the content by itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { HEART_BEAT, HEART_BEAT_ROUND } from '../constants/heartBeat';

/** Uses the browser's own animation, which keeps Reanimated out of the tab's script. */
export const Beating = ({ children }: { children: ReactNode }) => <View style={styles.beat}>{children}</View>;

/**
 * A moment is a fraction of the round: 0.5 becomes the key "50%".
 */
const keyframes = Object.fromEntries(
  HEART_BEAT.map(([moment, size]) => [`${moment * 100}%`, { transform: [{ scale: size }] }]),
);

/**
 * CSS applies the easing between neighbouring keyframes, not once over the whole round.
 */
const styles = StyleSheet.create({
  beat: {
    animationKeyframes: keyframes,
    animationDuration: `${HEART_BEAT_ROUND}ms`,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as ViewStyle,
});
