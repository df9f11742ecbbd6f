import { Pressable, StyleSheet } from 'react-native';
import { useAppDispatch } from '@/core/store/store';
import { setCurrentBottomTool } from '../data/drawingSlice';

/** A press beside the layer panel ends its tool. Keyboards and screen readers have the tool's button for that. */
export function LayerCover() {
  const dispatch = useAppDispatch();
  return (
    <Pressable
      testID="layer-cover"
      aria-hidden
      focusable={false}
      onPress={() => dispatch(setCurrentBottomTool())}
      style={StyleSheet.absoluteFill}
    />
  );
}
