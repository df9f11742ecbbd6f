import { useWindowDimensions } from 'react-native';

/** In a wide browser window the app stands in a column as wide as the page's body, and that is its window. */
export function useWindowInfo() {
  const window = useWindowDimensions();
  const width = Math.min(window.width, document.body.clientWidth || window.width);
  return { ...window, width, isLandscape: window.height < width };
}
