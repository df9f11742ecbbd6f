/** Libraries that bring native views: screens, safe areas, gestures, the keyboard, drawings, pictures and web pages. */
import type { Device } from '../android';
import { constants, ignored, type Fake } from '../border';
import { SharedObject } from '../expoClasses';

const metricsOf = ({ insets, window }: Device) => ({ insets, frame: { x: 0, y: 0, ...window } });

const plainViews = (...names: string[]) => Object.fromEntries(names.map(name => [name, {}]));

export const viewLibraries: Fake = ({ android }) => ({
  turbo: {
    RNSModule: {},
    // Loaded but never called: the bundle is built without a key, and so shows the browser's map.
    RNMapsAirModule: android.hasServices ? {} : null,
    RNEdgeToEdge: null,
    RNCSafeAreaContext: constants({ initialWindowMetrics: metricsOf(android.device) }),
    RNGestureHandlerModule: {
      install: () => true,
      ...ignored('createGestureHandler', 'attachGestureHandler', 'updateGestureHandler', 'dropGestureHandler'),
      ...ignored('flushOperations', 'handleSetJSResponder', 'handleClearJSResponder'),
    },
    KeyboardController: {
      ...constants({ keyboardBorderRadius: 0 }),
      viewPositionInWindow: async () => metricsOf(android.device).frame,
      ...ignored('addListener', 'removeListeners', 'setInputMode', 'setDefaultMode', 'preload', 'dismiss'),
    },
    RNSVGSvgViewModule: {},
    RNSVGRenderableModule: {},
    RNCWebViewModule: {},
  },
  expo: {
    ExpoImage: {
      Image: class extends SharedObject {},
      ViewPrototypes: {},
      prefetch: async () => true,
      clearMemoryCache: async () => true,
      clearDiskCache: async () => true,
    },
    // The map's page is shown in the app's own kind of web view, but the library asks for its own too.
    ExpoDomWebViewModule: {},
  },
  views: {
    RNCSafeAreaProvider: { onMount: { topInsetsChange: metricsOf(android.device) } },
    KeyboardControllerView: { commands: ['synchronizeFocusedInputLayout'] },
    RNCWebView: { commands: ['injectJavaScript'] },
    RNSScreen: { onMount: { topWillAppear: {}, topAppear: {} } },
    ViewManagerAdapter_ExpoImage: { props: ['source', 'accessibilityLabel'] },
    ...plainViews('RNSScreenStack', 'RNSScreenContainer', 'RNSScreenContentWrapper', 'RNSScreenStackHeaderConfig'),
    ...plainViews('RNCSafeAreaView', 'RNGestureHandlerRootView', 'ClippingScrollViewDecoratorView'),
    ...plainViews('RNSVGSvgViewAndroid', 'RNSVGGroup', 'RNSVGPath', 'RNSVGRect', 'RNSVGCircle', 'RNSVGEllipse'),
    ...plainViews('RNSVGLine', 'RNSVGDefs', 'RNSVGClipPath', 'RNSVGLinearGradient', 'RNSVGText', 'RNSVGTSpan'),
  },
});
