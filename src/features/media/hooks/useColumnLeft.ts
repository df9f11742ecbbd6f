import { useWindowDimensions } from 'react-native';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';

/** In a wide browser window the app is a centred column, while measurements count from the window's edge. */
export function useColumnLeft() {
  const window = useWindowDimensions();
  const column = useWindowInfo();
  return (window.width - column.width) / 2;
}
