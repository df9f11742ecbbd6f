/*
 * Shows the drawing canvas in a black safe area, inside the provider whose context the canvas
 * shares. The route is registered here as one without parameters.
 */
import { useIsFocused } from '@react-navigation/core';
import { StatusBar } from 'react-native';
import type { NoParams } from '@/core/navigation/routeParams';
import type { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { DrawingProvider } from '../components/DrawingContext';
import { SkiaDrawingCanvas } from '../components/SkiaDrawingCanvas';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SKETCH_NOTE_SCREEN]: NoParams;
  }
}

/** The sketch editor. */
export function DrawingScreen() {
  // The light status bar is mounted with the focus, so it doesn't linger while another screen
  // covers this one.
  const isFocused = useIsFocused();
  return (
    <MySafeAreaView style={{ backgroundColor: 'black' }}>
      {isFocused && <StatusBar barStyle="light-content" />}
      <DrawingProvider>
        <SkiaDrawingCanvas />
      </DrawingProvider>
    </MySafeAreaView>
  );
}
