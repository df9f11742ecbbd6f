import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

/**
 * The window size at app load. Layout is based on it and doesn't follow later changes. 600 dp is Android's own
 * threshold for tablets.
 */
export const appWindow = { width, height, isTablet: Math.min(width, height) >= 600 };
