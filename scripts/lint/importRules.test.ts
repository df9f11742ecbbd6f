/*
 * Checks the import rules by running the real linter over a small file for each case. Short
 * builders make the source texts, two tables pair them with paths, and `plant` turns each row into
 * a file with the verdict it should get. One run before the tests lints all of them and fills
 * `refused`, where each case then looks up its own file. The last two tests hold the list of
 * layers to the folders of src/core, and the generated configuration to the rules in code.
 */
import { spawnSync } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { beforeAll, expect, test } from 'vitest';
import { CORE_LAYERS, importRules } from './importRules';

const root = fileURLToPath(new URL('../..', import.meta.url));

const value = (path: string) => `import { a } from '${path}'; export const b = a;`;
/**
 * Rules with `allowTypeImports` let this pass where they refuse `value`: a file in functions may
 * take a type from '../data/store/chatStore', but no value. The rule that keeps features out of
 * the core lacks that option, so there even a type is refused.
 */
const type = (path: string) => `import type { A } from '${path}'; export type B = A[];`;
const dynamic = (path: string) => `export const load = () => import('${path}');`;
const required = (path: string) => `export const b = require('${path}');`;
/**
 * The import is the same for every element, so only the rule on element names can tell these
 * apart. It refuses `Animated.Text` in features but not in the core.
 */
const drawn = (element: string) =>
  `import Animated from 'react-native-reanimated'; export const b = () => <${element} />;`;
/**
 * The rule goes by the imported name as well as the path, so `value`, which imports `a`, wouldn't
 * set it off.
 */
const watchedEffect = (path: string) =>
  `import { useWatchedEffect } from '${path}'; export const b = useWatchedEffect;`;
const passedOn = (path: string) => `export { a } from '${path}';`;

/** A "*" in the file's name is replaced, so that every case has a file of its own. */
type Case = [file: string, source: string];

/**
 * Many rows repeat a rule in another spelling, as the patterns see only the text of the import.
 * From src/core/utils, './actions/links' is refused because the pattern for the layers above makes
 * the `utils/` before `actions` optional. 'react-native-not-made-yet' shows that a new library is
 * refused until it is listed as one that only draws.
 */
const forbidden: Case[] = [
  ['src/core/utils/actions/*.ts', value('@/core/ui/sizes')],
  ['src/core/store/*.ts', value('@/core/utils/actions/links')],
  ['src/core/network/*.ts', value('../store/store')],
  ['src/core/navigation/*.ts', dynamic('@/core/network/endpoints')],
  ['src/core/storage/database/*.ts', value('../../navigation/navigation')],
  ['src/core/utils/*.ts', passedOn('@/core/storage/settings')],
  ['src/core/utils/*.ts', value('./actions/links')],
  ['src/core/utils/hooks/*.ts', dynamic('../actions/links')],
  ['src/core/utils/*.ts', required('@/core/ui/sizes')],
  ['src/core/i18n/*.ts', value('../../core/utils/text')],
  ['src/core/platform/files/*.web.ts', value('@/core/i18n/i18n')],
  ['src/core/ui/*.tsx', type('@/features/chat/constants/groupTypes')],
  ['src/core/ui/*.test.tsx', value('../../features/chat/feature')],
  ['src/core/ui/*.tsx', value('expo-image')],
  ['src/core/platform/*/index.ts', value('@/app/store')],
  ['src/features/chat/functions/*.ts', value('@/core/ui/sizes')],
  ['src/features/chat/functions/*.ts', value('../../../core/navigation/navigation')],
  ['src/features/chat/functions/*.ts', dynamic('@/core/utils/actions/links')],
  ['src/features/chat/functions/*.ts', value('../data/store/chatStore')],
  ['src/features/chat/functions/*.ts', value('@react-navigation/native')],
  ['src/features/chat/constants/*.ts', value('react-native')],
  ['src/features/general/stamp/constants/*.ts', value('@/core/utils/feedback')],
  ['src/features/chat/hooks/*.ts', value('../screens/ChatScreen')],
  [
    'src/features/chat/screens/*.tsx',
    `import { useRoute } from '@react-navigation/native'; export const b = useRoute;`,
  ],
  ['src/features/chat/data/*.ts', value('../feature')],
  ['src/features/chat/data/*.ts', value('@/app/store')],
  ['src/features/chat/data/*.ts', value('react-native-mmkv')],
  ['src/features/chat/data/*.ts', value('react-native-not-made-yet')],
  ['src/features/chat/hooks/*.ts', dynamic('react-native-maps/lib/MapMarker')],
  ['src/core/ui/*.tsx', value('maplibre-gl')],
  ['src/features/chat/components/*.tsx', value('../../sharing/modals/ShareMessageBottomSheet')],
  ['src/features/chat/components/*.tsx', value('@/features/shops/ordering/modals/CartModal')],
  ['src/features/chat/components/*.tsx', `import { Text } from 'react-native'; export const b = Text;`],
  ['src/features/chat/components/*.tsx', `import { FlatList } from 'react-native'; export const b = FlatList;`],
  [
    'src/features/chat/components/*.tsx',
    `import { FlatList } from 'react-native-gesture-handler'; export const b = FlatList;`,
  ],
  ['src/features/chat/components/*.tsx', drawn('Animated.Text')],
  ['src/features/chat/components/*.tsx', drawn('Animated.FlatList')],
  ['src/app/*.tsx', drawn('Animated.FlatList')],
  ['src/core/ui/tabs/*.tsx', value('@shopify/flash-list')],
  ['src/app/*.tsx', value('@legendapp/list/react-native')],
  ['src/features/*/feature.ts', dynamic('../account/screens/LoginScreen')],
  ['src/features/shops/*/feature.ts', value('@/features/account/feature')],
  ['src/features/chat/data/*.ts', value('@tests/helpers/factories')],
  ['src/app/*.ts', type('../../tests/helpers/client')],
  ['src/core/network/*.ts', value('@server/start')],
  ['src/core/storage/*.ts', value('rxjs')],
  ['src/features/chat/hooks/*.ts', value('rxjs/operators')],
  ['src/app/*.tsx', value('lucide-react-native')],
  ['src/app/*.tsx', watchedEffect('@/core/utils/hooks/useWatchedEffect')],
  ['src/core/utils/actions/*.ts', watchedEffect('../hooks/useWatchedEffect')],
  ['src/features/chat/hooks/*.ts', watchedEffect('@/core/utils/hooks/useWatchedEffect')],
  ['src/features/chat/components/*.tsx', `import { memo } from 'react'; export const b = memo;`],
  ['src/core/ui/*.tsx', `import { forwardRef } from 'react'; export const b = forwardRef;`],
];

/**
 * These rows pass whenever nothing is reported, so they mean something only beside the refused
 * ones, which show that the rules are in force. Several are the near miss of a row above:
 * 'rxjs/internal/Subject' is allowed, where 'rxjs' and 'rxjs/operators' are not.
 */
const allowed: Case[] = [
  ['src/features/chat/screens/*.tsx', value('@react-navigation/native')],
  ['src/features/chat/screens/*.tsx', value('react-native-svg')],
  ['src/features/chat/screens/*.tsx', value('react-native-gesture-handler/ReanimatedSwipeable')],
  ['src/features/chat/screens/*.tsx', value('../modals/ChatModal')],
  ['src/features/chat/components/*.tsx', `import { type FlatList, View } from 'react-native'; export const b = View;`],
  ['src/features/chat/screens/*.tsx', drawn('Animated.ScrollView')],
  ['src/core/ui/modals/*.tsx', drawn('Animated.Text')],
  ['src/core/ui/lists/*.tsx', value('@shopify/flash-list')],
  ['src/core/ui/*.tsx', value('@/core/utils/actions/links')],
  ['src/core/utils/actions/*.ts', value('@/core/store/store')],
  ['src/core/utils/actions/*.ts', value('../feedback')],
  ['src/core/network/*.ts', value('@/core/utils/feedback')],
  ['src/core/utils/*.ts', type('@/core/ui/modals/alertOptions')],
  ['src/core/store/*.ts', type('@/app/store')],
  ['src/core/store/*.ts', value('./store')],
  ['src/core/storage/*.ts', type('rxjs')],
  ['src/core/storage/*.ts', value('rxjs/internal/Subject')],
  ['src/core/utils/hooks/*.ts', watchedEffect('./useWatchedEffect')],
  ['src/core/utils/*.test.ts', value('@/core/storage/settings')],
  ['src/core/platform/*/index.ts', value('expo-file-system')],
  ['src/features/chat/functions/*.ts', value('@/core/navigation/screenConstant')],
  ['src/features/chat/functions/*.ts', type('../data/store/chatStore')],
  ['src/features/chat/functions/*.test.ts', value('@tests/helpers/factories')],
  ['src/features/chat/data/*.ts', value('@/core/utils/feedback')],
  ['src/features/chat/data/*.test.ts', value('../feature')],
  ['src/features/*/feature.ts', value('@/core/feature')],
  ['src/features/shops/*/feature.ts', dynamic('./screens/LoginScreen')],
  ['src/app/*.ts', value('@/features/account/feature')],
  ['tests/helpers/*.ts', dynamic('@/features/chat/feature')],
];

const plant = (verdict: string, rows: Case[]) =>
  rows.map(([file, source], i) => ({ verdict, file: file.replace('*', `${verdict}${i}`), source }));
const cases = [...plant('refuses', forbidden), ...plant('allows', allowed)];
/**
 * Filled in `beforeAll`, so it can be read only inside a test, whereas `cases` has to be complete
 * when `test.each` is called.
 */
let refused: string[];

beforeAll(() => {
  const folder = mkdtempSync(join(tmpdir(), 'import-rules-'));
  for (const name of ['.oxlintrc.json', '.oxlintrc.imports.json']) copyFileSync(join(root, name), join(folder, name));
  for (const { file, source } of cases) {
    mkdirSync(dirname(join(folder, file)), { recursive: true });
    writeFileSync(join(folder, file), source);
  }
  const lint = join(root, 'node_modules/oxlint/bin/oxlint');
  // The linter exits with an error code when it finds something, as it must here. `spawnSync`
  // returns the output all the same, where `execFileSync` would throw.
  const { stdout } = spawnSync(process.execPath, [lint, '--format', 'json'], { cwd: folder, encoding: 'utf8' });
  rmSync(folder, { recursive: true });
  const { diagnostics } = JSON.parse(stdout) as { diagnostics: { code: string; filename: string }[] };
  // Other rules may complain about the planted files too, and that mustn't count as a refusal. The
  // rule on `require` is included for the row that uses it. A file reported twice is listed twice,
  // which `includes` doesn't mind.
  refused = diagnostics
    .filter(({ code }) => /no-(restricted|require)-imports|forbid-elements/.test(code))
    .map(({ filename }) => filename);
});

test.each(cases)('lint $verdict in $file: $source', ({ verdict, file }) => {
  // The paths have to be equal as text: both are relative to the temporary folder.
  expect(refused.includes(file)).toBe(verdict === 'refuses');
});

test('every folder of the core is a layer: any other could import, and be imported by, all of them', () => {
  const folders = readdirSync(join(root, 'src/core'), { withFileTypes: true }).filter(entry => entry.isDirectory());
  // Checks one direction only: a layer without a folder passes. Nested layers such as
  // 'utils/actions' aren't looked for, since only the direct folders of src/core are read.
  expect(folders.map(({ name }) => name).filter(name => !CORE_LAYERS.includes(name))).toEqual([]);
});

test('the generated configuration is up to date', () => {
  // `JSON.parse` accepts no comments, so one on the first line is cut off. Without the `m` flag,
  // `^` matches nowhere further down.
  const json = readFileSync(join(root, '.oxlintrc.imports.json'), 'utf8').replace(/^\/\/.*/, '');
  expect(JSON.parse(json)).toEqual(importRules);
});
