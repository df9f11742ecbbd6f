import type { TextStyle } from 'react-native';

/** For narrow texts with `ellipsizeMode="clip"`: a browser would still put dots where the letters are needed. */
export const clipped = { textOverflow: 'clip' } as TextStyle;
