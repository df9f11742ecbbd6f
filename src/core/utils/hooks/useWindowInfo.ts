/*
 * Adds the orientation to the window's dimensions; a square window doesn't count as landscape.
 */
import { useWindowDimensions } from 'react-native';

export function useWindowInfo() {
  const window = useWindowDimensions();
  return { ...window, isLandscape: window.height < window.width };
}
