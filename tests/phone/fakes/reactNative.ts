/** React Native's own small modules and views. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../../../scripts/webBuild';
import type { Device } from '../android';
import { constants, ignored, type Fake } from '../border';
import { SCALE } from '../layout';
import { measuring } from '../views';

/** Until version 35, Android leaves the navigation bar out of the window's height, though apps are drawn behind it. */
function dimensionsOf({ apiLevel, window, insets }: Device) {
  const screen = { ...window, scale: SCALE, fontScale: 1 };
  return { screen, window: apiLevel < 35 ? { ...screen, height: window.height - insets.bottom } : screen };
}

const emitter = ignored('addListener', 'removeListeners');
const scrolling = { commands: ['scrollTo', 'scrollToEnd', 'flashScrollIndicators'] };

const flagSource = readFileSync(
  join(root, 'node_modules/react-native/src/private/featureflags/ReactNativeFeatureFlags.js'),
  'utf8',
);

/** Each of React Native's feature flags, with the default that its JavaScript names. */
const defaultFlags = Object.fromEntries(
  [...flagSource.matchAll(/createNativeFlagGetter\('(\w+)', (true|false)\)/g)].map(([, name, value]) => [
    name,
    () => value === 'true',
  ]),
);

type Answer = (value: unknown) => void;

export const reactNative: Fake = app => {
  const answerWith = (value: unknown) => (answer: Answer) => void app.later(() => answer(app.engine.adopt(value)));
  return {
    turbo: {
      PlatformConstants: constants({
        Version: app.android.device.apiLevel,
        Release: '15',
        Model: 'Test phone',
        Brand: 'test',
        Manufacturer: 'Test',
        uiMode: 'normal',
        isTesting: false,
        reactNativeVersion: { major: 0, minor: 85, patch: 3 },
      }),
      DeviceInfo: constants({ Dimensions: dimensionsOf(app.android.device), isEdgeToEdge: true }),
      SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
      I18nManager: constants({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
      AppState: {
        ...constants({ initialAppState: app.isShown ? 'active' : 'background' }),
        ...emitter,
        getCurrentAppState: answerWith({ app_state: app.isShown ? 'active' : 'background' }),
      },
      Appearance: { ...emitter, getColorScheme: () => 'light' },
      AccessibilityInfo: {
        isReduceMotionEnabled: answerWith(false),
        isTouchExplorationEnabled: answerWith(false),
        ...ignored('announceForAccessibility'),
      },
      StatusBarManager: {
        ...constants({ HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 }),
        ...ignored('setColor', 'setStyle', 'setHidden', 'setTranslucent'),
      },
      ToastAndroid: {
        ...constants({ SHORT: 0, LONG: 1 }),
        ...ignored('show'),
      },
      IntentAndroid: { getInitialURL: async () => null },
      SoundManager: ignored('playTouchSound'),
      NativeDOMCxx: { ...measuring, linkRootNode: () => ({}), isConnected: () => true },
      NativeReactNativeFeatureFlagsCxx: defaultFlags,
      // React Native then times with `nativePerformanceNow`.
      NativePerformanceCxx: null,
      AccessibilityManager: null,
      FrameRateLogger: null,
      KeyboardObserver: null,
      LinkingManager: null,
      ModalManager: null,
      DialogManagerAndroid: {},
      DeviceEventManager: {},
      ImageLoader: {},
    },
    globals: {
      // For views that have no description in JavaScript. The app has none.
      RN$LegacyInterop_UIManager_getConstants: () => ({ ViewManagerNames: [], LazyViewManagersEnabled: false }),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    },
    views: {
      RCTView: { commands: ['hotspotUpdate', 'setPressed'] },
      RCTText: {},
      RCTVirtualText: {},
      RCTImageView: { onMount: { topLoad: { source: { width: 800, height: 600 } } } },
      RCTScrollView: scrolling,
      AndroidHorizontalScrollView: scrolling,
      AndroidHorizontalScrollContentView: {},
      AndroidSwipeRefreshLayout: { commands: ['setNativeRefreshing'] },
      AndroidProgressBar: {},
      AndroidSwitch: { commands: ['setNativeValue'] },
      AndroidTextInput: { commands: ['focus', 'blur', 'setTextAndSelection'] },
      RCTModalHostView: { onMount: { topShow: {} } },
    },
  };
};

/** `Animated` with the native driver. Every animation jumps to its end, and one that loops for ever just stands. */
export const nativeAnimations: Fake = app => ({
  turbo: {
    NativeAnimatedModule: {
      startAnimatingNode(_id: number, _node: number, config: { toValue?: number; iterations?: number }, done: Answer) {
        if (config.iterations !== -1) app.later(() => done({ finished: true, value: config.toValue }), 16);
      },
      // Without it, React Native makes each call on its own.
      queueAndExecuteBatchedOperations: undefined,
      ...emitter,
      ...ignored('startOperationBatch', 'finishOperationBatch', 'stopAnimation', 'getValue', 'restoreDefaultValues'),
      ...ignored('createAnimatedNode', 'dropAnimatedNode', 'connectAnimatedNodes', 'disconnectAnimatedNodes'),
      ...ignored('setAnimatedNodeValue', 'startListeningToAnimatedNodeValue', 'stopListeningToAnimatedNodeValue'),
      ...ignored('connectAnimatedNodeToView', 'disconnectAnimatedNodeFromView'),
      ...ignored('addAnimatedEventToView', 'removeAnimatedEventFromView'),
    },
  },
});
