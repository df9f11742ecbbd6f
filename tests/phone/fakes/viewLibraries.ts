/** Libraries that bring native views: screens, safe areas, gestures, the keyboard, drawings, pictures and web pages. */
import { INSETS, WINDOW } from '../android';
import { constants, ignored, type Fake } from '../border';
import { SharedObject } from '../expoClasses';

const metrics = { insets: INSETS, frame: { x: 0, y: 0, ...WINDOW } };

const plainViews = (...names: string[]) => Object.fromEntries(names.map(name => [name, {}]));

export const viewLibraries: Fake = ({ android }) => ({
  turbo: {
    RNSModule: {},
    // Loaded but never called: the bundle is built without a key, and so shows the browser's map.
    RNMapsAirModule: android.hasServices ? {} : null,
    RNEdgeToEdge: null,
    RNCSafeAreaContext: constants({ initialWindowMetrics: metrics }),
    RNGestureHandlerModule: {
      install: () => true,
      ...ignored('createGestureHandler', 'attachGestureHandler', 'updateGestureHandler', 'dropGestureHandler'),
      ...ignored('flushOperations', 'handleSetJSResponder', 'handleClearJSResponder'),
    },
    KeyboardController: {
      ...constants({ keyboardBorderRadius: 0 }),
      viewPositionInWindow: async () => metrics.frame,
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
    RNCSafeAreaProvider: { onMount: { topInsetsChange: metrics } },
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
