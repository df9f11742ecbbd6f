import type { ViewProps } from 'react-native';

/** What a row needs besides its long press to open its options. On a phone that is nothing. */
export const useOptionsGestures = (_open?: () => void): { gestures: ViewProps; noteOpening: () => void } => NONE;

const NONE = { gestures: {}, noteOpening() {} };
