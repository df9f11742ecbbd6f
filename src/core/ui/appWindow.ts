import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

/**
 * The window as it was when the app loaded. Everything is laid out for it, so it doesn't follow later changes.
 * Android itself draws the line between phones and tablets at 600.
 */
export const appWindow = { width, height, isTablet: Math.min(width, height) >= 600 };
