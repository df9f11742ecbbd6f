import { useWindowDimensions } from 'react-native';

/** In a wide browser window the app is a column as wide as the body, so that width is reported. */
export function useWindowInfo() {
  const window = useWindowDimensions();
  const width = Math.min(window.width, document.body.clientWidth || window.width);
  return { ...window, width, isLandscape: window.height < width };
}
