/**
 * Who may import whom, as lint configuration. After a change, run `npx tsx scripts/lint/writeImportRules.ts`.
 * It is generated JSON because oxlint's own plugins crash on machines with little memory.
 */

/** From the top. A layer may import itself and those below it. */
export const CORE_LAYERS = [
  'ui',
  'utils/actions',
  'store',
  'network',
  'navigation',
  'storage',
  'utils',
  'i18n',
  'platform',
];

/** Lint matches the import as it is written, so each pattern covers the alias and the relative spelling. */
const RELATIVE = String.raw`(\.\.?/)+`;

const app = {
  regex: `^(@/|${RELATIVE}(src/)?)app/`,
  allowTypeImports: true,
  message: "Nobody imports src/app: register what is needed in the feature's feature.ts.",
};
const features = {
  regex: '(^|/)features/',
  message: 'The core never imports a feature: offer a place to register instead.',
};
const featureFiles = {
  // core/feature.ts only says what such a file holds.
  group: ['**/feature', '!**/core/feature'],
  message: 'Only src/app and tests import a feature.ts.',
};
const screens = { regex: '/screens/', message: 'A screen is reached by its route.' };
const othersModals = {
  regex: String.raw`^(@/features/|(\.\./){2,})(shops/)?\w+/modals/`,
  allowTypeImports: true,
  message: 'A modal of another feature is opened by its name.',
};
const othersScreens = { ...screens, regex: String.raw`^(@|\.\.)/.*screens/` };
const testCode = {
  regex: String.raw`^(@tests/|@server/|vitest|${RELATIVE}(tests|server|bench)/)|\.test$`,
  message: 'Test helpers and the local back-end stay out of the app.',
};
const onlyInPlatform = 'Device libraries belong in src/core/platform.';
/** These only draw, move and measure what is on the screen. Every other `react-native-…` counts as a device library. */
const drawing = ['gesture-handler', 'keyboard-controller', 'reanimated', 'safe-area-context', 'svg', 'worklets'];
const deviceLibraries = [
  {
    regex: '^(expo[-/]|@expo|@react-native-|(maplibre-gl|modern-screenshot|zxing-wasm)($|/))',
    message: onlyInPlatform,
  },
  {
    group: [
      'react-native-*',
      'react-native-*/**',
      ...drawing.flatMap(name => [`!react-native-${name}`, `!react-native-${name}/**`]),
    ],
    message: onlyInPlatform,
  },
];
const device = [...deviceLibraries, { regex: '^expo$', message: onlyInPlatform }];
const wholePackages = {
  regex: '^(rxjs(/operators)?|lucide-react-native)$',
  allowTypeImports: true,
  message: "Import each function or icon from its own file: the package's index would load all of them at start.",
};
const untypedRoute = {
  regex: '^@react-navigation/',
  importNames: ['useRoute', 'StackActions', 'CommonActions'],
  message: 'These know no parameter types: use useRouteParams and the functions of core/navigation/navigation.',
};
const bareLists = {
  regex: '^(@shopify/flash-list|@legendapp/list)($|/)',
  allowTypeImports: true,
  message: 'Use MyList, MyPagedList or MyFlatList: there, a row that fails leaves the others on the screen.',
};
/** Gesture Handler exports the same components, and editors like to import them from there. */
const components = '^react-native(-gesture-handler)?$';
const unguardedLists = [
  bareLists,
  { ...bareLists, regex: components, importNames: ['FlatList', 'SectionList', 'VirtualizedList'] },
];
const bareText = {
  regex: components,
  importNames: ['Text', 'TextInput'],
  allowTypeImports: true,
  message: "Use MyText or MyCommonTextInput: people's text can freeze a bare one.",
};
const unheardTouchable = {
  regex: components,
  importNames: ['TouchableOpacity'],
  message: 'Use MyTouchableOpacity, or the one beside it: screen readers on Android hear no role of a bare one.',
};
const blurringKeyboard = {
  regex: components,
  importNames: ['Keyboard'],
  message:
    'Use core/platform/keyboard: in a browser, this one also takes the focus from who types without a touch screen.',
};
const hiddenDependencies = {
  // The hooks beside it import './useWatchedEffect'.
  regex: '/hooks/useWatchedEffect$',
  importNames: ['useWatchedEffect'],
  message:
    'It hides missing dependencies from the lint: use useEffect, with useEffectEvent for what must not restart it.',
};
const staleEvents = {
  regex: '^react$',
  importNames: ['memo', 'forwardRef'],
  message:
    'In these, a useEffectEvent, and so a useEmitter, keeps the function of the first render. Neither is needed.',
};
const hooks = [hiddenDependencies, staleEvents];
const effects = {
  group: [
    'react-native',
    '@react-navigation/**',
    '**/core/ui/**',
    '**/core/navigation/**',
    // The table of route names is plain data.
    '!**/core/navigation/screenConstant',
    '**/core/utils/actions/**',
    '**/core/utils/feedback',
    '**/components/**',
    '**/hooks/**',
    '**/data/**',
  ],
  allowTypeImports: true,
  message: "Functions and constants don't draw, navigate or show anything: move this to data, hooks or components.",
};

function layersAbove(layer: string) {
  const above = CORE_LAYERS.slice(0, CORE_LAYERS.indexOf(layer));
  if (above.length === 0) return [];
  const names = above.map(name => name.replace('utils/', '(utils/)?')).join('|');
  return [
    {
      regex: `^(@/|${RELATIVE}(src/)?)(core/)?(${names})/`,
      allowTypeImports: true,
      message: `A layer of the core imports only those below it: ${CORE_LAYERS.join(' > ')}.`,
    },
  ];
}

const forbid = (files: string[], patterns: object[]) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns }] },
});

/** These come with `Animated`, whose import says nothing of them. */
const animated = ({ message }: { message: string }, ...names: string[]) =>
  names.map(name => ({ element: `Animated.${name}`, message }));
const animatedLists = animated(bareLists, 'FlatList', 'SectionList');
const forbidElements = (files: string[], forbid: object[]) => ({
  files,
  rules: { 'react/forbid-elements': ['error', { forbid }] },
});

const inFeatures = [
  testCode,
  wholePackages,
  app,
  featureFiles,
  othersModals,
  untypedRoute,
  bareText,
  unheardTouchable,
  blurringKeyboard,
  ...hooks,
  ...unguardedLists,
  ...device,
];
const inCore = [testCode, wholePackages, app, features, screens, ...hooks];
/** A folder inside another layer's folder has to come after that layer. */
const layersByDepth = [...CORE_LAYERS].sort((a, b) => a.split('/').length - b.split('/').length);

/** The last entry that matches a file is the only one that applies to it. */
export const importRules = {
  overrides: [
    forbid(['server/**', 'scripts/**'], [app, screens, ...device]),
    forbid(['src/features/**'], [...inFeatures, screens]),
    forbid(['src/features/**/feature.{ts,tsx}'], [...inFeatures, othersScreens]),
    forbid(['src/features/**/{functions,constants}/**'], [...inFeatures, screens, effects]),
    forbid(['src/core/**'], [...inCore, ...unguardedLists, ...device]),
    ...layersByDepth.map(layer =>
      forbid(
        [`src/core/${layer}/**`],
        [...inCore, ...layersAbove(layer), ...unguardedLists, ...(layer === 'platform' ? [] : device)],
      ),
    ),
    forbid(['src/core/ui/lists/**'], [...inCore, ...device]),
    forbid(['src/app/**'], [testCode, wholePackages, ...hooks, ...unguardedLists, ...deviceLibraries]),
    forbid(['./index.ts'], deviceLibraries),
    forbidElements(['src/**'], animatedLists),
    forbidElements(['src/features/**'], [...animatedLists, ...animated(bareText, 'Text')]),

    forbid(['src/features/**/*.test.{ts,tsx}'], [app, ...device]),
    forbid(['src/core/**/*.test.{ts,tsx}'], [app, features, ...device]),
    forbid(['src/core/platform/**/*.test.{ts,tsx}'], [app, features]),
    forbid(['src/app/**/*.test.{ts,tsx}', 'tests/**', 'bench/**'], deviceLibraries),
  ],
};
